/*
 * Checks the geometry of walls, floors, stairs and room plans, and how their components react to
 * changed settings. The first tests call the build and plan functions directly and compare areas,
 * texture coordinates or wall positions with numbers that can be worked out by hand. The tests on
 * the Parts fixture start from JSON instead: a component is made in a test world, the world is
 * stepped, and its mesh, collider or materials are read back. A changed field reaches the mesh
 * during a later step, so those tests step between a change and its check.
 */
#include "engine/files/Content.h"
#include "engine/files/Files.h"
#include "engine/space/Colliders.h"
#include "museum/modelling/Components.h"
#include "museum/modelling/Shapes.h"
#include "museum/modelling/parts/ProceduralCurvedWall.h"
#include "museum/modelling/parts/ProceduralFloor.h"
#include "museum/modelling/parts/ProceduralWall.h"
#include "museum/modelling/spare/KeyPrompt.h"
#include "museum/modelling/spare/ProceduralRoom.h"
#include "museum/modelling/tooling/ProceduralCurvedStairs.h"

using namespace Vantorel::Modelling;
using Engine::kUp;
using testing::ElementsAre;

namespace {

// Measured from the middle of the wall, the plain face stands at half the depth, 0.1, the
// baseboard at 0.1 + 0.1 = 0.2 and the header at 0.1 + 0.2 = 0.3. The expected areas below follow
// from these distances.
const WallSettings kPanelled{.Height = 4,
                             .Depth = 0.2f,
                             .HasBaseboard = true,
                             .BaseboardHeight = 1,
                             .BaseboardDepth = 0.1f,
                             .HasHeader = true,
                             .HeaderHeight = 0.5f,
                             .HeaderDepth = 0.2f};

VantorelModelFile Straight(const StraightWallSettings& wall) {
  return BuildStraightWallModel(wall, Vec3(0), Engine::kNoRotation);
}

struct Parts : testing::Test {
  // Templates refer to components by their type text, so the types are registered before a test
  // body calls Make.
  Parts() { RegisterModellingComponents(); }

  // The component text is pasted into a JSON list, so it may hold several objects separated by
  // commas, as in the stairs test; Part selects the one that is returned.
  template <class Part>
  Part& Make(const std::string& component, const std::string& position = "[0, 0, 0]") {
    const std::string text =
        fmt::format(R"({{"place": {{"position": {}}}, "components": [{}]}})", position, component);
    return Engine::Template::FromText(text, "test")->Copy<Part>(stage.world.Scene());
  }

  TestWorld stage;
};

}  // namespace

TEST(StraightWall, CroppingRemovesPartsOfTheWall) {
  struct Case {
    void (*change)(StraightWallSettings&);
    float front, ledge, cap, ends;
  };
  // A closed end is the wall's profile: 1 * 0.2 for the baseboard, 0.5 * 0.3 for the header and
  // 2.5 * 0.1 between them. With Top = 1 one end is slanted, so a face gets wider by its distance
  // from the middle, 1.1 or 1.3, and the cap is a trapezoid of 0.3 * (1 + 1.3) / 2 = 0.345. A top
  // crop of 0.25 cuts off the header, which leaves a cap of 2 * 0.1. Crops that add up to more
  // than 1 leave nothing.
  for (const auto& [change, front, ledge, cap, ends] :
       {Case{[](StraightWallSettings&) {}, 4, 0.1, 0.3, 0},
        {[](StraightWallSettings& w) { w.CloseEnds = true; }, 4, 0.1, 0.3, 0.2 + 0.15 + 0.25},
        {[](StraightWallSettings& w) { w.Backface = true; }, 0, 0.1, 0.3, 0},
        {[](StraightWallSettings& w) { w.TopCrop = 0.25, w.Width = 2; }, 6, 0.2, 0.2, 0},
        {[](StraightWallSettings& w) { w.BottomCrop = 0.5, w.Top = 1; }, 1.5 * 1.1 + 0.5 * 1.3, 0, 0.345, 0},
        {[](StraightWallSettings& w) { w.Cutaway = true, w.HasBaseboard = false; }, 0.35, 0, 0.1, 0},
        {[](StraightWallSettings& w) { w.Cutaway = true, w.Height = 0; }, 0, 0, 0, 0},
        {[](StraightWallSettings& w) { w.TopCrop = 0.6, w.BottomCrop = 0.5; }, 0, 0, 0, 0}}) {
    StraightWallSettings wall{kPanelled};
    change(wall);
    const auto mesh = Straight(wall).BuildMesh(0);
    EXPECT_NEAR(AreaFacing(mesh->Shape(), -Engine::kForward), front, 1e-4);
    // Ledge and cap both face up, and the last argument tells them apart. The front area is
    // printed to show which case failed.
    EXPECT_NEAR(AreaFacing(mesh->Shape(), kUp, 0), ledge, 1e-4) << front;
    EXPECT_NEAR(AreaFacing(mesh->Shape(), kUp, 1), cap, 1e-4) << front;
    EXPECT_NEAR(AreaFacing(mesh->Shape(), Engine::kRight), ends, 1e-4);
    EXPECT_NEAR(AreaFacing(mesh->Shape(), -Engine::kRight), ends, 1e-4);
  }
}

TEST(StraightWall, TheWallpaperContinuesAroundACorner) {
  const auto lofts = Straight({kPanelled}).Operations.Lofts;
  // The panel between baseboard and header runs from height 1 to 3.5, and dividing by the wall
  // height of 4 gives 0.25 and 0.875.
  EXPECT_THAT(lofts[0].CustomUvs,
              ElementsAre(Vec2(-1, 0.25), Vec2(-1, 0.875), Vec2(0, 0.875), Vec2(0, 0.25)));
  EXPECT_EQ(lofts[2].CustomUvs[1], Vec2(-1, 0.2f));
  // The first wall ends at 0 in the horizontal texture coordinate and the one around the corner
  // runs from 0 to 1, so the pattern goes on without a jump.
  const auto next = BuildStraightWallModel({kPanelled}, {0.5, 0, -0.5}, Engine::FromYaw(90)).Operations.Lofts;
  EXPECT_NEAR(next[0].CustomUvs[0].x, 0, 1e-6);
  EXPECT_NEAR(next[0].CustomUvs[3].x, 1, 1e-6);
}

TEST(CurvedWall, ShowsUprightWallpaperOnTheVisibleSide) {
  for (const bool inside : {false, true}) {
    CurvedWallSettings wall{kPanelled};
    wall.Backface = inside;
    wall.MinAngle = glm::radians(inside ? 180.f : 0.f);
    wall.MaxAngle = wall.MinAngle + glm::radians(90.f);
    wall.TextureRepeat = 2;
    const auto mesh = BuildCurvedWallModel(wall).BuildMesh(0);
    const Engine::MeshShape& shape = mesh->Shape();
    // The first 32 vertices are the wallpapered panel: eight flat sections with four vertices
    // each.
    for (size_t i = 0; i < 8 * 4; ++i) {
      const Vec3 outwards = shape.positions[i] * Vec3(1, 0, 1);
      // The product is about the radius of the face, 3 plus or minus half the depth, and is
      // negative where the normal points to the centre. The tolerance is needed because flat
      // sections lie slightly inside the true arc.
      EXPECT_NEAR(glm::dot(shape.normals[i], outwards), inside ? -2.9 : 3.1, 0.04);
      EXPECT_FLOAT_EQ(shape.uvs[i].y, shape.positions[i].y / 4);
    }
    EXPECT_EQ(shape.uvs[7 * 4 + 2].x, inside ? -1 : 2);
    // The cap is a quarter ring 0.3 wide, from 3 out to 3.3 or from 3 in to 2.7, so the inner one
    // is smaller.
    EXPECT_NEAR(AreaFacing(shape, kUp, 1), inside ? 1.33 : 1.47, 0.03);
    wall.Sections = 0;
    EXPECT_TRUE(BuildCurvedWallModel(wall).BuildMesh(0)->Shape().positions.empty());
  }
}

// Values on one line of the plan follow each other along z, and the last line lies at x = 0. The
// blank in the first line is therefore the cell at x = 1, z = 1; it counts as room 0 and leaves an
// L-shaped room.
TEST(RoomPlan, PutsWallsOnBothSidesOfEveryBorder) {
  Notes walls;
  const auto planned = PlanWalls("1, \r\n1,1");
  for (const PlannedWall& wall : planned.value()) {
    // Borders are planned from both sides; the walls that belong to room 0 are left out to keep
    // the list short.
    if (wall.roomId == 0) continue;
    walls.push_back(fmt::format("{} at {} {}: {} {}", wall.name, wall.position.x, wall.position.z,
                                wall.top.value_or(0), wall.bottom.value_or(0)));
  }
  // Walls stand half a unit from the centre of their cell. A 0 marks an end where the wall runs
  // straight on into the next cell, while ends at a corner have 1 or -1.
  EXPECT_THAT(walls, ElementsAre("NZ Room 01-00 at 0 -0.5: 0 1", "NX Room 01-00 at -0.5 0: 1 0",
                                 "PZ Room 01-00 at 0 1.5: -1 -1", "NX Room 01-00 at -0.5 1: 0 1",
                                 "PX Room 01-00 at 0.5 1: 1 -1", "NZ Room 01-00 at 1 -0.5: 1 0",
                                 "PZ Room 01-00 at 1 0.5: -1 1", "PX Room 01-00 at 1.5 0: -1 -1"));
  // One cell has four borders with two walls each, also where it touches the edge of the plan.
  EXPECT_EQ(PlanWalls("0,0\n0,7\n0,0")->size(), 8);
  // Refused are text, numbers outside 0 to 255 and lines of different lengths.
  for (const char* plan : {"0,x", "256", "-1", "0\n0,0,1"}) EXPECT_FALSE(PlanWalls(plan)) << plan;
}

TEST_F(Parts, WallsFindTheirOtherSideAndAreRebuiltAfterChanges) {
  auto& front =
      Make<ProceduralWall>(R"({"type": "ProceduralWall", "Height": 4, "Depth": 0.2, "TopCrop": 0.25})");
  auto& apart =
      Make<ProceduralWall>(R"({"type": "ProceduralWall", "DisableMeshGeneration": true})", "[1, 0, 0]");
  auto& back = Make<ProceduralWall>(R"({"type": "ProceduralWall", "Height": 4, "Backface": true})");
  stage.Step();
  // The front and back share a position and find each other; the wall one unit away stays alone
  // and has no mesh.
  EXPECT_TRUE(front.OtherSide == &back && back.OtherSide == &front && !apart.Renderer().mesh);
  EXPECT_EQ(front.Bounds().max.y, 3);

  // After the swap the lower quarter is cut off instead of the upper one, so the collider has to
  // start at 0.25 * 4 = 1.
  std::swap(front.TopCrop, front.BottomCrop);
  stage.Step();
  EXPECT_EQ(front.Self().Get<Engine::BoxCollider>()->Bounds().min.y, 1);
  front.BottomCrop = 0;
  // Only the back is set to cutaway, yet the front has to shrink as well, so that both sides keep
  // the same height.
  back.Cutaway = true;
  stage.Step();
  EXPECT_FLOAT_EQ(front.Bounds().max.y, 0.35f);

  // Emptying the mesh behind the component's back shows whether a step builds again: it must not
  // until a rebuild is requested.
  front.Renderer().mesh->Clear();
  stage.Step();
  EXPECT_EQ(front.Bounds().max.y, 0) << "nothing has changed, so nothing is built";
  front.RequestRebuild();
  stage.Step();
  EXPECT_GT(front.Bounds().max.y, 0);
  EXPECT_THAT(stage.reports, testing::IsEmpty());
}

TEST_F(Parts, ACurvedWallUsesTheFadedMaterialOfItsOtherSide) {
  auto& wall =
      Make<ProceduralCurvedWall>(R"({"type": "ProceduralCurvedWall", "Height": 2, "IsFaded": true})");
  auto& other = Make<ProceduralCurvedWall>(
      R"({"type": "ProceduralCurvedWall", "FadedMaterial": {}, "TestWallMaterial": {}, "TestCapMaterial": {}})");
  // The faded wall has no faded material of its own, so it takes the one from its other side for
  // both wall and cap.
  wall.OtherSide = other;
  stage.Step();
  EXPECT_THAT(wall.Renderer().materials, ElementsAre(other.FadedMaterial, other.FadedMaterial));
  EXPECT_THAT(other.Renderer().materials, ElementsAre(other.TestWallMaterial, other.TestCapMaterial));
  EXPECT_EQ(wall.Self().Get<Engine::MeshCollider>()->Bounds().max.y, 2);
}

TEST_F(Parts, AFloorCoversItsBoundaryInWorldCoordinates) {
  auto& floor =
      Make<ProceduralFloor>(R"({"type": "ProceduralFloor", "Checkerboard": true, "Materials": [{}, {}],
      "HighlightedMaterials": [{}], "Boundary": [[4.5, 0, 0.5], [7.5, 0, 0.5], [7.5, 0, 3.5], [4.5, 0, 3.5]]})",
                            "[4, 0, 0]");
  stage.Step();
  // The floor itself is placed at x = 4, but its bounds equal the boundary as written, without
  // that shift.
  EXPECT_EQ(floor.Bounds(), (Engine::Box{{4.5, 0, 0.5}, {7.5, 0, 3.5}}));
  // The 3 by 3 area holds nine whole tiles centred on whole coordinates, which a checkerboard
  // splits into four and five.
  EXPECT_EQ(AreaFacing(floor.Renderer().mesh->Shape(), kUp, 0), 4);
  EXPECT_EQ(AreaFacing(floor.Renderer().mesh->Shape(), kUp, 1), 5);
  // Height is ignored: a point at y = 9 still counts as inside.
  EXPECT_TRUE(floor.IsPointInside({5, 9, 1}) && !floor.IsPointInside({8, 0, 1}));
  floor.SetHighlighted(true);
  EXPECT_EQ(floor.Renderer().materials, floor.HighlightedMaterials);
  EXPECT_EQ(floor.SetClipTile({5.3, 0, 1}).Centre(), Vec3(2, 0, 2));
  // Choosing a clip tile also ends the highlight, although SetHighlighted(false) was not called.
  EXPECT_EQ(floor.Renderer().materials, floor.Materials);
}

TEST_F(Parts, ARoomCanHaveItsOwnWallTemplate) {
  const auto folder = Engine::DataFolder();
  Engine::AddContentFolder(folder);
  ASSERT_TRUE(Engine::WriteFile(folder / "plan.csv", "1,7"));
  for (const int height : {2, 3}) {
    ASSERT_TRUE(Engine::WriteFile(
        folder / fmt::format("templates/wall-{}.json", height),
        fmt::format(R"({{"place": {{}}, "components": [{{"type": "ProceduralWall", "Height": {}}}]}})",
                    height)));
  }
  // The list is indexed by room id: room 1 finds wall-3 there, while room 7 lies past its end and
  // falls back to wall-2.
  auto& room = Make<ProceduralRoom>(R"({"type": "ProceduralRoom", "Csv": "plan.csv", "WallTemplate": "wall-2",
                                        "WallTemplateByRoom": ["", "wall-3"]})");
  stage.Step(0.1, 2);
  const auto& wall = *room.Self().Find("PZ Room 01-07")->Get<ProceduralWall>();
  EXPECT_EQ(wall.Height, 3);
  EXPECT_EQ(wall.OtherSide->Self().name, "NZ Room 07-01");
  EXPECT_TRUE(wall.OtherSide->Height == 2 && wall.OtherSide->Backface);
}

TEST_F(Parts, StairsAndBanistersAreRebuiltOncePerSecond) {
  auto& stairs = Make<ProceduralCurvedStairs>(R"({"type": "MeshRenderer"},
      {"type": "ProceduralCurvedStairs", "TotalHeight": 2, "NumStairs": 10, "UpdateEveryFrame": true})");
  auto& banister = Make<ProceduralCurvedStairBanisters>(R"({"type": "MeshRenderer"},
      {"type": "ProceduralCurvedStairBanisters", "RightBanisterOffset": [0, 1, 0], "UpdateEveryFrame": true})");
  banister.Stairs = stairs;
  stage.Step();
  EXPECT_EQ(stairs.Mesh->Bounds().max.y, 2);
  EXPECT_FLOAT_EQ(stairs.Mesh->Bounds().min.x, -4.2f);
  EXPECT_FLOAT_EQ(banister.Mesh->Bounds().max.y, 2.8f);
  VantorelModelFile exported;
  exported.LoadFileData(Engine::ReadText(Engine::DataFolder() / "terrace-stairs.vtm").value());
  // The exported model must match the generated stairs vertex by vertex, so a change in the order
  // of vertices fails here too.
  EXPECT_EQ(exported.BuildMesh(0)->Shape().positions, stairs.Mesh->mesh->Shape().positions);

  stairs.NumStairs = 1;
  // Only 0.8 seconds have passed, so the old stairs are still there. Three more steps bring it to
  // 1.1 seconds and trigger the rebuild, where a single stair gives an empty mesh for the stairs
  // and for the banister that follows them.
  stage.Step(0.1, 8);
  EXPECT_EQ(stairs.Mesh->Bounds().max.y, 2);
  stage.Step(0.1, 3);
  EXPECT_TRUE(stairs.Mesh->mesh->Shape().positions.empty() && banister.Mesh->mesh->Shape().positions.empty());
}

TEST_F(Parts, AKeyPromptFadesAfterItsFlash) {
  auto& prompt =
      *stage
           .Make(R"({"components": [{"type": "Image"}, {"type": "KeyPrompt", "BackgroundSprite": "",
      "OnColor": "#00ff00", "OffColor": "#000000", "FlashColor": "#ff0000"}]})")
           .Get<KeyPrompt>();
  prompt.Toggle();
  stage.Step(0.5, 2);
  // Green starts at 0 in the flash colour and goes towards 1 in the on colour. The distance
  // shrinks to 0.96 of itself on each of the two steps, which leaves 1 - 0.9216 = 0.0784.
  EXPECT_NEAR(prompt.BackgroundSprite->color.g, 1 - 0.96 * 0.96, 1e-5);
}
