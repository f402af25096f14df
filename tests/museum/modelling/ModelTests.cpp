/*
 * Follows a model from its JSON text to the finished mesh. Loading fills the fields of a model
 * file; building turns its lofts and polygons into vertices, joins them into submeshes and then
 * rounds positions, blends normals and works out tangents and texture coordinates. Small helpers
 * make valid operations, and the tests vary one property at a time and read the resulting shape.
 * Bad JSON is rejected while loading, whereas operations that do not fit together are rejected
 * while building, with the target mesh left as it was.
 */
#include <numbers>

#include "museum/modelling/Shapes.h"
#include "museum/modelling/model/MeshBatchContainer.h"

using namespace Vantorel::Modelling;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// Smoothing gets one entry per path point, because a path without matching entries makes the build
// throw. The offset raises the path by 2, so a path of two points becomes one upright quad.
LoftOperation Loft(std::vector<Vec3> path, bool tiled = false, SmoothingContribution smoothing = {}) {
  return {
      .Tiled = tiled, .Path = path, .Smoothing = std::vector(path.size(), smoothing), .Offset = {0, 2, 0}};
}

PolygonOperation Polygon(std::vector<Vec3> boundary, bool tiled = false) {
  return {.Tiled = tiled,
          .SmoothingY = std::vector<SmoothingContribution>(boundary.size()),
          .Boundary = boundary};
}

VantorelModelFile Model(ModelOperations operations) {
  VantorelModelFile model;
  model.Operations = std::move(operations);
  return model;
}

// The corners differ in height on purpose: the tiled polygon is expected to lie flat at y = 1, the
// height of the first corner.
const std::vector<Vec3> kSquare{{0, 1, 0}, {2, 5, 0}, {2, 5, 2}, {0, 5, 2}};

}  // namespace

TEST(ModelFile, LoadingReplacesOnlyTheFieldsInTheFile) {
  // 0.1 and 1/3 have no exact binary form, so comparing the paths after the round trip shows that
  // floats are written with enough digits.
  VantorelModelFile model =
      Model({.Lofts = {Loft({{0.1f, 0, 0}, {1 / 3.f, 0, 1}})}, .Polygons = {Polygon(kSquare)}});
  model.ModelInfo.Name = "bench";
  EXPECT_THAT(model.ToJson(false), testing::StartsWith(R"({"UvBottomLeft":{"x":0.0,"y":0.0},"UvTopRight":)"));

  VantorelModelFile read;
  EXPECT_THROW(read.LoadFileData("{"), Engine::JsonProblem);
  // RoundVerts comes before the faulty list, yet it must keep its value: a failed load changes
  // nothing, not even the fields that were read before the error.
  EXPECT_THROW(read.LoadFileData(R"({"RoundVerts": false, "Operations": {"Lofts": 3}})"),
               Engine::JsonProblem);
  EXPECT_TRUE(read.RoundVerts && !read.Loaded());
  read.LoadFileData(model.ToJson(true));
  EXPECT_TRUE(read.Loaded());
  EXPECT_EQ(read.ToJson(false), model.ToJson(false));
  EXPECT_EQ(read.Operations.Lofts[0].Path, model.Operations.Lofts[0].Path);

  // Keys match in either case, unknown ones are skipped, and a vector keeps the components that
  // the file leaves out: UvTopRight goes from (1, 1) to (3, 1).
  read.LoadFileData(R"({"UvTopRight": {"X": 3}, "ModelInfo": {"Size": {"Y": 4, "Z": 5}}, "Unknown": 1})");
  EXPECT_EQ(read.UvTopRight, Vec2(3, 1));
  EXPECT_EQ(read.ModelInfo.Size, Vec3(0, 4, 5));
  EXPECT_EQ(read.ModelInfo.Name, "bench");

  read.LoadFileData(R"({"Operations": {"Polygons": [{"Boundary": [{"x": 100}]}]}})");
  // The loft loaded earlier is still there after a file that names only polygons.
  EXPECT_EQ(read.Operations.Lofts.size(), 1);
  read.LoadFileData(R"({"Operations": {"Polygons": [{"Boundary": [{"x": 100, "y": 0.1}]}]}})");
  EXPECT_THAT(read.BuildMesh(0)->Shape().submeshes, ElementsAre(testing::IsEmpty()));
}

TEST(Loft, TilesEndAtWholeUnitsFromAReferenceLoft) {
  const LoftOperation reference = Loft({{0, -1, 0}});
  const MeshData mesh = Loft({{0, 0, 0}, {2.5f, 0, 0}}, true).BuildMesh(&reference, 0);
  std::vector<Vec2> starts;
  // Tiles do not share vertices, so every fourth entry is the first corner of a tile.
  for (size_t i = 0; i < mesh.Uvs.size(); i += 4) starts.push_back(mesh.Uvs[i]);
  EXPECT_THAT(starts, ElementsAre(Vec2(0.5), Vec2(1.5, 0.5), Vec2(1.5, 0.5), Vec2(2.5, 0.5), Vec2(2.5, 0.5)));
  // Vertex 18 is the third corner of the fifth tile. The path starts at 0.5 and is 2.5 long, so
  // the last tile stops at 3, half a unit wide.
  EXPECT_EQ(mesh.Uvs[18], Vec2(3, 1.5));
  EXPECT_EQ(Loft({{0, 0, 0}, {3, 0, 0}}, true).BuildMesh(nullptr, 0).Vertices.size(), 5 * 4);
  EXPECT_EQ(
      Loft({{0, 0, 0}, {1, 0, 0}, {1002, 0, 0}, {1003, 0, 0}}, true).BuildMesh(nullptr, 0).Vertices.size(),
      4);
}

TEST(Loft, TheVisibleSideDependsOnDirectionYawAndFlip) {
  using Engine::kForward, Engine::kRight;
  struct Case {
    Vec3 end;
    float yaw;
    Vec3 normal;
  };
  // Reversing the path does not turn the face: right and left give the same normal at yaw 0. A yaw
  // of 90 changes nothing either, while 180 and 270 show the opposite side.
  for (const Case& c : {Case{kRight, 0, -kForward},
                        {-kRight, 0, -kForward},
                        {kForward, 0, -kRight},
                        {-kForward, 0, -kRight},
                        {kRight, 90, -kForward},
                        {kForward, 90, -kRight},
                        {kRight, 180, kForward},
                        {kForward, 270, kRight}}) {
    LoftOperation loft = Loft({{0, 0, 0}, c.end});
    EXPECT_EQ(loft.BuildMesh(nullptr, c.yaw).Normals[0], c.normal) << c.yaw;
    loft.FlipFace = true;
    EXPECT_EQ(loft.BuildMesh(nullptr, c.yaw).Normals[0], -c.normal);
  }
}

TEST(Polygon, CoversItsBoundaryOnceAndFacesUp) {
  std::vector<Vec3> band;  // long and narrow, like the ledge of a curved wall
  for (int i = 0; i < 200; ++i) {
    // The index runs up to 99 and back down, so the points follow the outer arc at 3.05 and return
    // along the inner one at 3. The area is pi / 2 * (3.05 * 3.05 - 9), about 0.475.
    const float angle = std::numbers::pi_v<float> * static_cast<float>(std::min(i, 199 - i)) / 99;
    band.push_back(Vec3(std::cos(angle), 0, std::sin(angle)) * (i < 100 ? 3.05f : 3));
  }
  // The other outlines are a U shape of 9 - 2 = 7, a rectangle with a point on a straight edge, a
  // doubled point and a repeated start, a plain triangle, and a line without any area.
  const std::pair<std::vector<Vec3>, float> outlines[] = {
      {{{0, 0, 0}, {3, 0, 0}, {3, 0, 3}, {2, 0, 3}, {2, 0, 1}, {1, 0, 1}, {1, 0, 3}, {0, 0, 3}}, 7},
      {{{0, 0, 0}, {1, 0, 0}, {2, 0, 0}, {2, 0, 1}, {2, 0, 1}, {0, 0, 1}, {0, 0, 0}}, 2},
      {{{-1.3f, 0, -2}, {2.7f, 0, -2}, {0.2f, 0, 1}}, 6},
      {{{0, 0, 0}, {0, 0, 0}, {1, 0, 0}}, 0},
      {band, 0.475f}};
  for (auto [outline, area] : outlines) {
    // The outline is a copy that stays reversed until the next reversal, so the four rounds try
    // tiled and untiled in both directions of the boundary.
    for (const bool tiled : {false, true, false, true}) {
      if (tiled) std::ranges::reverse(outline);
      VantorelModelFile model = Model({.Polygons = {Polygon(outline, tiled)}});
      // Rounding to two decimals would distort the band, which is only 0.05 wide.
      model.RoundVerts = false;
      const auto mesh = model.BuildMesh(0);
      EXPECT_NEAR(AreaFacing(mesh->Shape(), Engine::kUp), area, 0.005) << tiled;
      EXPECT_NEAR(AreaFacing(mesh->Shape(), -Engine::kUp), 0, 1e-5) << area;
    }
  }
  EXPECT_EQ(Polygon({{0, 0, 0}, {1, 0, 0}, {1, 1, 0}, {0, 1, 0}}).BuildMesh().Indices.size(), 6) << "upright";
}

TEST(Polygon, KeepsOnlyTheSelectedTiles) {
  struct Case {
    int alternate;
    std::optional<Vec3> single;
    float area;
  };
  // Tiles are centred on whole coordinates, so the 2 by 2 square has one full tile in the middle,
  // four halves at the edges and four quarters at the corners. Alternate 1 keeps the halves, 4 *
  // 0.5 = 2, and alternate 2 keeps the middle and the corners, 1 + 4 * 0.25 = 2. A single tile is
  // counted from the middle of the square: (0.3, 0, 0) is the full tile, which alternate 1 drops,
  // and (0, 0, -1) is a half. A huge coordinate selects nothing.
  for (const auto& [alternate, single, area] : {Case{0, {}, 4},
                                                {1, {}, 2},
                                                {2, {}, 2},
                                                {2, Vec3(0.3, 0, 0), 1},
                                                {1, Vec3(0.3, 0, 0), 0},
                                                {1, Vec3(0, 0, -1), 0.5},
                                                {0, Vec3(1e30), 0}}) {
    PolygonOperation polygon = Polygon(kSquare, true);
    polygon.TileAlternate = alternate;
    polygon.SingleTile = single.has_value();
    polygon.SingleTileCoord = single.value_or(Vec3(0));
    const auto mesh = Model({.Polygons = {polygon}}).BuildMesh(0);
    const Engine::MeshShape& shape = mesh->Shape();
    EXPECT_FLOAT_EQ(AreaFacing(shape, Engine::kUp), area);
    for (size_t i = 0; i < shape.positions.size(); ++i)
      EXPECT_EQ(shape.positions[i], Vec3(shape.uvs[i].x - 0.5f, 1, shape.uvs[i].y - 0.5f));
  }
}

TEST(MeshBuilder, BuildsSubmeshesAndRoundsVertices) {
  const auto mesh = Model({.Lofts = {Loft({{0.125f, 0.375f, -0.125f}, {1, 0, 0}})},
                           .Polygons = {Polygon(kSquare, true), Polygon(kSquare), Polygon(kSquare, true)}})
                        .BuildMesh(0);
  // The four operations give two triangles each: two of them share the first submesh, and the
  // others have one to themselves.
  EXPECT_THAT(mesh->Shape().submeshes,
              ElementsAre(testing::SizeIs(12), testing::SizeIs(6), testing::SizeIs(6)));
  // These values lie exactly between two decimals, and such ties go to the even digit: 0.125
  // becomes 0.12 but 0.375 becomes 0.38.
  EXPECT_EQ(mesh->Shape().positions[0], Vec3(0.12f, 0.38f, -0.12f));
}

TEST(MeshBuilder, InvalidOperationsThrowAndKeepTheOldMesh) {
  for (const std::string operations :
       {R"("Lofts": [{"ForceSubmesh": 2}])", R"("Lofts": [{"ForceSubmesh": -2}])", R"("PegLoftUvs": true)",
        R"("Lofts": [{"Path": [{}]}])", R"("Lofts": [{}, {}], "PegLoftUvs": true)",
        R"("Lofts": [{"CustomUvs": [{}]}])",
        R"("Lofts": [{"Path": [{}, {}], "Smoothing": [{}, {}], "Offset": {"y": 1e38}}])",
        R"("Polygons": [{"Tiled": true}])", R"("Polygons": [{"Boundary": [{}]}])",
        R"("Lofts": [{"Path": [{}, {}], "Smoothing": [{}, {}]}]},
           "ModelInfo": {"Type": "underpaint", "UnderpaintSprite": {"Size": {"x": 3e38, "y": 3e38}})"}) {
    VantorelModelFile model;
    // The text loads without an error, so it is the build that must refuse it. The two closing
    // braces normally end Operations and the document; the last case ends Operations itself and
    // leaves ModelInfo open for them.
    model.LoadFileData(R"({"Operations": {)" + operations + "}}");
    Engine::Mesh mesh(Engine::MeshShape::Square(), "square");
    EXPECT_THROW(model.BuildMeshOverride(mesh, 0), ModelError) << operations;
    // The old name and the four vertices of the square show that the build fails before it touches
    // the target mesh.
    EXPECT_TRUE(mesh.name == "square" && mesh.Shape().positions.size() == 4);
  }
}

TEST(MeshBuilder, ProjectsTheUnderpaintInTheDirectionOfTheCamera) {
  VantorelModelFile model = Model({.Lofts = {Loft({{0, 0, 0}, {1, 0, 0}})}});
  model.Operations.Lofts[0].CustomUvs = {{7, 7}};
  model.ModelInfo = {.Type = "underpaint"};
  // The custom coordinate covers only the first vertex. The others would be projected, but without
  // a sprite size they become 0.
  EXPECT_THAT(model.BuildMesh(0)->Shape().uvs, ElementsAre(Vec2(7), Vec2(0), Vec2(0), Vec2(0)));

  const Vec2 size{4, 5};
  model.ModelInfo.UnderpaintSprite = {.Size = size, .Offset = {1, 2}};
  const auto mesh = model.BuildMesh(0);
  const Engine::Quat toView = glm::inverse(Engine::LookAlong({1, -1, 1}));
  for (size_t i = 1; i < 4; ++i) {
    // The sprite offset (1, 2) is a point on the ground, x = 1 and z = 2. Seen from the camera,
    // that point falls on the middle of the sprite, which is why 0.5 is added after dividing by
    // the size.
    const Vec2 seen = toView * (mesh->Shape().positions[i] - Vec3(1, 0, 2));
    EXPECT_LT(glm::distance(mesh->Shape().uvs[i], seen / size + 0.5f), 1e-5);
  }
}

TEST(MeshBuilder, BlendsNormalsOfNearbyVerticesByTheirWeights) {
  struct Case {
    SmoothingContribution first, second;
    float gap;
    Vec3 firstNormal, secondNormal;
  };
  // The expected mean is not scaled back to length 1.
  const Vec3 south{0, 0, -1}, west{-1, 0, 0}, mean = (south + west) / 2.f;
  // Vertices blend at a gap of 0.009 but not at 0.011. The second number is what a vertex gives to
  // its neighbours and the first lets it receive: with {0, 1} it keeps its own normal but changes
  // the other, and with {0.5, 0} it is the other way round.
  for (const Case& c : {Case{{1, 1}, {1, 1}, 0.009f, mean, mean},
                        {{1, 1}, {1, 1}, 0.011f, south, west},
                        {{0, 1}, {5, 1}, 0, south, mean},
                        {{0.5, 0}, {1, 1}, 0, mean, west},
                        {{1, 0}, {1, 0}, 0, south, west}}) {
    VantorelModelFile model = Model({.Lofts = {Loft({{0, 0, 0}, {1, 0, 0}}, false, c.first),
                                               Loft({{-c.gap, 0, 0}, {-c.gap, 0, 1}}, false, c.second)}});
    // Rounding would turn both 0.009 and 0.011 into 0.01 and hide the limit between them.
    model.RoundVerts = false;
    const auto mesh = model.BuildMesh(0);
    EXPECT_EQ(mesh->Shape().normals[0], c.firstNormal);
    // Vertices 0 to 3 belong to the first loft, so 4 is the start of the second.
    EXPECT_EQ(mesh->Shape().normals[4], c.secondNormal);
  }
}

TEST(MeshBuilder, CalculatesTangentsFromTheTextureCoordinates) {
  VantorelModelFile model = Model({.Lofts = {Loft({{0, 0, 0}, {1, 0, 0}}, true)}});
  EXPECT_THAT(model.BuildMesh(0)->Shape().tangents, testing::Each(Engine::Vec4(1, 0, 0, 1)));
  // Here the horizontal coordinate falls from 1 to 0 along the path, so the tangent points
  // backwards, and its last component turns to -1 to mark the mirrored texture.
  model.Operations.Lofts[0].CustomUvs = {{1, 0}, {1, 1}, {0, 1}, {0, 0}};
  const auto mirrored = model.BuildMesh(0)->Shape();
  EXPECT_THAT(mirrored.tangents, testing::Each(Engine::Vec4(-1, 0, 0, -1)));
  EXPECT_EQ(mirrored.secondUvs, mirrored.uvs);
}

TEST(MeshBatch, SkipsBrokenModelsAndFindsTheFirstWithAnId) {
  TestWorld stage;
  // The second text is broken and must only be reported under its id, 5. The empty object is a
  // valid model and shares id 4 with the first one, so a lookup by 4 has to return the earlier
  // entry.
  const MeshBatchContainer batch =
      MeshBatchContainerSerializer{{R"({"ModelInfo": {"Name": "first"}})", "[", "{}"}, {4, 5, 4}}.Build();
  EXPECT_EQ(batch.Contents.size(), 2);
  EXPECT_EQ(batch.TryGetMesh(4)->name, "first");
  EXPECT_FALSE(batch.TryGetMesh(5));
  EXPECT_THAT(stage.reports, ElementsAre(HasSubstr("Model 5")));
}
