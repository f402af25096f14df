/*
 * Checks the built museum by drawing it and reading its state: designs, darkness, paths, camera
 * bounds, lamps and doors. The fixture loads the records, meshes and sprite sheets first, creates
 * the museum from them and points the camera at one room. Tests that need furniture call Furnish,
 * which changes that room alone and waits for the assets, and then compare pictures or look at
 * nodes. Darkness, designs and the camera keep their values within a test, so the order of its
 * steps matters.
 */
#include "engine/files/Content.h"
#include "engine/navigation/Navigation.h"
#include "engine/space/Colliders.h"
#include "engine/space/Light.h"
#include "museum/assets/sheets/MeshBatches.h"
#include "museum/world/MuseumRenderingTest.h"
#include "museum/world/camera/SimpleCameraMovement.h"

namespace Vantorel::Museum {
namespace {

using namespace Engine;

// The pictures of most rooms are in sprite sheets that are installed together with the game.
void RegisterBuiltInPictures(const RenoJsonContainer& records) {
  // A set, because objects that share a room also share its sheet, which should be registered
  // once.
  std::set<std::string> sheetFiles;
  for (const auto& object : records.Objects) sheetFiles.insert("museum/rooms/" + object.RoomId + ".ss-json");
  for (const std::string& file : sheetFiles) {
    // A room without an installed sheet is skipped here.
    if (FindContent(file)) BundledAssets::RegisterSpritesheet(Spritesheet::Load(file));
  }
}

// The pictures of the Egyptian room are in an asset pack, which players download later.
void RegisterPicturesOfEgyptianRoom() {
  const auto assetPack = AssetBundle::LoadFromFile(FindContent("store/egypt/egypt").value());
  const std::string sheetJson = assetPack->Read("ancient-egypt-restored.ss-json").value();
  const auto sheet = Spritesheet::FromJson(sheetJson, "ancient-egypt");
  // The picture is named by its place in the pack, and the sheet is tied to the pack before it is
  // registered.
  sheet->TextureLocation = "ancient-egypt-restored.png";
  sheet->AssetBundleMode(assetPack);
  BundledAssets::RegisterSpritesheet(sheet);
}

std::shared_ptr<RenoJsonContainer> LoadRooms() {
  const std::string file = "museum/rooms/records.json";
  auto records = std::make_shared<RenoJsonContainer>();
  FromJsonText(ReadContentText(file).value(), *records, file);
  BundledAssets::RegisterMeshes(*LoadMeshBatch("museum/rooms/meshes.json"));
  RegisterBuiltInPictures(*records);
  RegisterPicturesOfEgyptianRoom();
  return records;
}

// Tests the real museum that the content builder has made. QUORVANE_ROOM selects another room than the lobby.
struct SiteTest : MuseumRenderingTest {
  SiteTest() : MuseumRenderingTest(1600, 1000) {
    records = LoadRooms();
    CreateMuseum(records, "museum/building/site");
    // Null if the variable is not set, in which case the lobby is used.
    const char* chosen = std::getenv("QUORVANE_ROOM");
    room = building->GetRoomById(chosen ? chosen : "main-lobby");
    room->SetSceneDarkness(0);
    // Moves the camera 80 units back along its own line of sight from a point 1.5 above the room's
    // origin, so that this point is in the middle of the picture whatever the camera's angle.
    camera.Self().SetWorldPosition(room->Self().WorldPosition() + kUp * 1.5f -
                                   camera.Self().WorldRotation() * kForward * 80.f);
  }

  // Gives each object in the room the design whose index `designOf` returns. If that index is too high for an
  // object, it gets its last design.
  void Furnish(const std::function<int(int number)>& designOf) {
    // The number goes up only for objects of this room, so it counts them from 0 in the order of
    // the records and ignores other rooms.
    for (int number = 0; const auto& object : records->Objects) {
      if (object.RoomId == room->RoomId)
        furnisher->SetPlacement(object.ObjectId, object.GetClampedIndex(designOf(number++)),
                                DesignChange::kAtOnce);
    }
    WaitUntilAssetsAreLoaded();
  }

  std::shared_ptr<RenoJsonContainer> records;
  Engine::Ref<RoomDefinition> room;
};

TEST_F(SiteTest, EveryDesignOfARoomIsDrawnWithoutWarnings) {
  camera.size = 7.2f;
  for (int designIndex = 0; designIndex <= 4; ++designIndex) {
    Furnish([=](int) { return designIndex; });
    const Picture before = picture;
    TakePictureAfter(0.05, fmt::format("look-{}", designIndex));
    // An object with three designs shows its last one for 2, 3 and 4, so the later looks rely on
    // objects with more designs to change the picture.
    EXPECT_TRUE(picture.pixels != before.pixels) << designIndex;
  }
  // The first nine objects of the room get their second design and the others their first, which
  // mixes old and new furniture.
  Furnish([](int number) { return number < 9 ? 1 : 0; });
  TakePictureAfter(0.05, "half-way");
  camera.size = 34;
  TakePictureAfter(0.05, "site");
}

TEST_F(SiteTest, PlantsOnFurnitureDarkenWithIt) {
  // Set before furnishing, to check that furniture which arrives in a dark room takes on its
  // darkness. The change to 0.3 further down covers furniture that is already there.
  room->SetSceneDarkness(0.6f);
  Furnish([](int) { return 2; });
  const auto darknessOf = [this](const char* effect) {
    return furnisher->Self().FindDeep(effect)->GetInChildren<MeshRenderer>()->darkness;
  };
  EXPECT_EQ(darknessOf("Lark"), 0.6f) << "dark from the start";
  EXPECT_EQ(darknessOf("Halo"), 0);
  room->SetSceneDarkness(0.3f);
  EXPECT_EQ(darknessOf("Lark"), 0.3f);
}

TEST_F(SiteTest, EveryWaypointIsReachableWithEachDesignOfTheFurniture) {
  auto& navigation = application.GetWorld().Get<Navigation>();
  const Vec3 entrance{0, 0, -5};
  for (int designIndex = 0; designIndex <= 4; ++designIndex) {
    Furnish([=](int) { return designIndex; });
    for (const auto& waypoint : records->Waypoints) {
      if (waypoint.Name.ends_with("/seat") || waypoint.Name.ends_with("/view")) continue;
      const auto path = navigation.FindPath(entrance, waypoint.Position);
      // An empty path counts as a distance of 1, which fails the limit of 0.3. So does a path that
      // stops too far from the waypoint.
      EXPECT_LT(path.empty() ? 1 : glm::distance(path.back(), Vec3(waypoint.Position)), 0.3f)
          << waypoint.Name << " with look " << designIndex;
    }
  }
}

TEST_F(SiteTest, TheWholeAreaWithinTheCamerasBoundsShowsSomething) {
  // This copy of the game's camera serves only to read its bounds, which are stored as values
  // before it is destroyed.
  Node& games = Template::Load("museum/world/camera")->Copy(museum);
  const Vec2 middle = games.Get<SimpleCameraMovement>()->BoundsCenter;
  const Vec2 half = games.Get<SimpleCameraMovement>()->BoundsSize / 2.f;
  games.Destroy();
  Furnish([](int) { return 0; });

  // Draws the same view on black and then on magenta. Where the scene covers the background both
  // pictures agree, so any differing pixel means that the background shows.
  const auto backgroundShows = [&](Vec2 place, float size) {
    camera.size = size;
    camera.Self().SetWorldPosition(SimpleCameraMovement::PositionToCameraTarget({place.x, 0, place.y}));
    application.Frame();
    camera.background = Color(0, 0, 0, 1);
    const Picture onBlack = application.TakePicture();
    camera.background = Color(1, 0, 1, 1);
    return application.TakePicture().pixels != onBlack.pixels;
  };
  EXPECT_FALSE(backgroundShows(middle, 26));
  for (const Vec2 corner : {Vec2(-1, -1), Vec2(-1, 1), Vec2(1, -1), Vec2(1, 1)})
    EXPECT_FALSE(backgroundShows(middle + corner * half, 8)) << corner.x << " " << corner.y;
  // Counter-check far outside the bounds: it proves that the comparison can find the background at
  // all.
  EXPECT_TRUE(backgroundShows(middle + 3.f * half, 8));
}

TEST_F(SiteTest, LampsGoOutWithTheirRoom) {
  Furnish([](int) { return 1; });
  const auto lampsBurning = [&](float darkness) {
    room->SetSceneDarkness(darkness);
    application.Frame();
    std::vector<Lamp*> lamps;
    museum.GetAllInChildren(lamps);
    // Counts active lamps on furniture of this room. A lamp that is not part of a placement has no
    // such parent and is left out.
    return std::ranges::count_if(lamps, [this](const Lamp* lamp) {
      const auto* furniture = lamp->Self().GetInParents<ObjectPlacement>();
      return furniture && furniture->RoomId() == room->RoomId && lamp->Self().IsActive();
    });
  };
  EXPECT_GT(lampsBurning(0.4f), 0);
  EXPECT_EQ(lampsBurning(0.95f), 0);
  // Lamps that went out have to come back when the room is lit again.
  EXPECT_GT(lampsBurning(0), 0);
}

TEST_F(SiteTest, ADoorOpensForVisitorsUnlessItsRoomIsLocked) {
  const auto& leaf = *building->Self().Find("Lobby/Door/Left/Wood")->Get<MeshRenderer>();
  const auto& beam = *building->Self().Find("DoorLight/Beam")->Get<MeshRenderer>();
  SpaceNode& visitor = museum.AddChild("Visitor");
  auto& body = visitor.Add<SphereCollider>();
  body.isTrigger = body.setsOffTriggers = true;
  const auto openAndLitAt = [&](float east) {
    visitor.SetWorldPosition({east, 0.5f, -2});
    TakePictureAfter(0.6, fmt::format("door-{}", east));
    // The leaf counts as open once its bounds are less than 0.2 deep along z, and the light as on
    // if its beam is at all opaque. Both are read after 0.6 seconds, which gives them time to
    // change.
    return std::pair(leaf.Bounds().Size().z < 0.2f, beam.opacity > 0);
  };

  EXPECT_EQ(openAndLitAt(6), std::pair(false, true)) << "the door to a locked room stays closed";
  // Takes the visitor away from the door, so that the next call is a new approach after the room
  // is unlocked.
  openAndLitAt(4);
  building->UnlockRoom("jurassic-exhibit");
  EXPECT_EQ(openAndLitAt(6), std::pair(true, true));
  EXPECT_EQ(openAndLitAt(4), std::pair(false, false));
  building->SetRoomDarkness("jurassic-exhibit", 0);
  // With the room behind it fully lit, the door still opens but its beam stays off.
  EXPECT_EQ(openAndLitAt(8), std::pair(true, false));
}

}  // namespace
}  // namespace Vantorel::Museum
