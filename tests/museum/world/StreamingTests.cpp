/*
 * Checks when sprite sheets are held in full size and how interface images use them. The fixture
 * registers a sheet for each of three rooms and one for portraits, and a streamer on the camera
 * decides what to load. Tests change memory, camera, tasks or images and then call FullSizeSheets,
 * which waits before it lists what is loaded. The lists follow the order of registration, and that
 * order also sets the asset ids: hall 1, attic 2, stairs 3, portraits 4.
 */
#include "museum/assets/AssetsTest.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/world/streaming/SpritesheetUiImage.h"
#include "museum/world/streaming/ZoneSpritesheetStreamer.h"
#include "services/LocalServices.h"
#include "services/local/LocalSettings.h"

using namespace Engine;
using namespace Vantorel::Museum;
using testing::ElementsAre;

namespace {

// Tests which sprite sheets are in memory. The camera shows the hall. The attic is far to the right, and the
// stairs are next to it.
struct StreamingTest : AssetsTest {
  StreamingTest() {
    Services::ProvideOfflineStandInServices();
    Services::LocalSettings::Current().memoryMegabytes = 3000;
    for (const auto& [room, x] : {std::pair("hall", 0), {"attic", 100}, {"stairs", 106}}) {
      SpaceNode& node = museum.AddChild(room);
      node.SetLocalPosition({x, 0, 0});
      node.Add<SpritesheetZone>().size = Vec3(5.5f);
      Register(std::string(room) + "-1");
    }
    // Belongs to no room with a zone, and is expected in full size in every list below.
    Register("portraits");
  }

  // Registers a sprite sheet with one sprite, which is twice as wide as high. The id of the sprite's asset is
  // the number of the sheet, counted from 1.
  void Register(const std::string& name) {
    const auto picture = DataFolder() / (name + ".png");
    ASSERT_TRUE(WriteFile(picture, MakePng(4, 4)));
    // Taken before the sheet is added, hence the 1. The frame covers the upper half of a picture
    // of 4 by 4.
    const SpriteFrame frame{.Filename = std::to_string(BundledAssets::Spritesheets().size() + 1),
                            .Frame = {0, 0, 4, 2},
                            .SpriteSourceSize = {0, 0, 4, 2}};
    BundledAssets::RegisterSpritesheet(std::make_shared<Spritesheet>(
        name, SpritesheetDescription{{frame}, {.Image = name, .Size = {4, 4}}, picture}));
  }

  // Returns the sprite sheets that are loaded in full size, and checks that the others show their small
  // copies.
  Notes FullSizeSheets() {
    Wait(1);
    Notes names;
    for (const auto& sheet : BundledAssets::Spritesheets()) {
      // A sheet that is not in full size must still have a texture to show.
      EXPECT_TRUE(sheet->GetTexture()) << sheet->name;
      if (sheet->IsLoaded()) names.push_back(sheet->name);
    }
    return names;
  }

  SpritesheetUiImage& MakeImage() {
    auto& node = stage.Canvas().AddChild<RectNode>("Image");
    node.SetSize({300, 200});
    return node.Add<SpritesheetUiImage>();
  }

  // These members are initialised in this order and before the constructor's body, which adds the
  // rooms to the museum. The camera needs the museum, and the streamer needs the camera.
  SpaceNode& museum = stage.world.Scene().AddChild<SpaceNode>("Museum");
  Camera& camera = museum.AddChild("Camera").Add<Camera>();
  ZoneSpritesheetStreamer& streamer = camera.Self().Add<ZoneSpritesheetStreamer>();
  const Notes all{"hall-1", "attic-1", "stairs-1", "portraits"}, inView{"hall-1", "portraits"};
};

}  // namespace

TEST_F(StreamingTest, LowMemoryKeepsOnlySheetsInViewLoaded) {
  RunAndCountSeconds(streamer.PrepareSheetsOfAllRooms());
  EXPECT_EQ(FullSizeSheets(), all);
  stage.world.LowMemory.Raise();
  EXPECT_EQ(FullSizeSheets(), inView);
  // Without the streamer's control, the sheets that low memory had removed are loaded again.
  streamer.TurnOff();
  EXPECT_EQ(FullSizeSheets(), all);
}

TEST_F(StreamingTest, OnASmallDeviceOnlyVisibleSheetsAreLoaded) {
  Services::LocalSettings::Current().memoryMegabytes = 2048;
  RunAndCountSeconds(streamer.PrepareSheetsOfAllRooms());
  // Registered after the preparation, to check that a late sheet follows its room too: it stays
  // out while the hall is in view and is loaded once the camera nears the attic.
  Register("attic-2");
  EXPECT_EQ(FullSizeSheets(), inView);
  camera.Self().SetLocalPosition({90, 0, 0});
  EXPECT_THAT(FullSizeSheets(), ElementsAre("attic-1", "portraits", "attic-2"));
  camera.size = 12.5f;
  // At this camera size even the attic's sheets are given up.
  EXPECT_THAT(FullSizeSheets(), ElementsAre("portraits"));
}

TEST_F(StreamingTest, ATaskKeepsTheSheetsOfItsRoomAndItsNeighboursLoaded) {
  stage.world.LowMemory.Raise();
  RunAndCountSeconds(streamer.PrepareSheetsOfAllRooms());
  EXPECT_EQ(FullSizeSheets(), inView);
  RenoDatabase::Store(TaskGroupDefinition{.TaskGroupId = 4, .RoomId = "attic"});
  streamer.OnTaskStarted({.TaskGroupId = 4});
  // The hall is in view, the attic has the task, and the stairs are its neighbour, only 6 units
  // away. Together with the portraits that makes all sheets.
  EXPECT_EQ(FullSizeSheets(), all);
  streamer.OnTaskCompleted({}, false);
  EXPECT_EQ(FullSizeSheets(), inView);
}

TEST_F(StreamingTest, AZoneThatIsHiddenWhileItLoadsIsNotBlocked) {
  auto& zone = *museum.Find("hall")->Get<SpritesheetZone>();
  zone.TryAddSheet(BundledAssets::Spritesheets()[0]);
  zone.UpdateSpritesheetState(true);
  ASSERT_TRUE(zone.IsLoading());
  // Hidden and shown again in the middle of loading, after which a new call of LoadSheets has to
  // finish.
  zone.Self().SetActive(false);
  zone.Self().SetActive(true);
  RunAndCountSeconds(zone.LoadSheets());
  EXPECT_TRUE(zone.IsLoaded());
}

TEST_F(StreamingTest, AnImageKeepsTheSheetThatItShows) {
  stage.world.LowMemory.Raise();
  RunAndCountSeconds(streamer.PrepareSheetsOfAllRooms());
  auto& image = MakeImage();
  image.SetTextureAsset({.AssetId = 3});
  // Replaces the stairs' sheet before it is checked, so the image must hold the attic's sheet
  // alone.
  image.SetTextureAsset({.AssetId = 2});
  EXPECT_THAT(FullSizeSheets(), ElementsAre("hall-1", "attic-1", "portraits"));
  EXPECT_EQ(image.texture->Width(), 4);
  // The sprite fills the upper 2 of 4 rows, so its lower edge is at 0.5. Being twice as wide as
  // high, it is shown at 300 by 150.
  EXPECT_EQ(image.Uvs()[0], Vec2(0, 0.5f));
  EXPECT_NEAR(image.Self().Size().y, 150, 0.01);
  image.Self().Destroy();
  EXPECT_EQ(FullSizeSheets(), inView);
}

TEST_F(StreamingTest, AnImageFitsIntoItsFirstRectangle) {
  auto& image = MakeImage();
  // Each size is the largest that fits into 300 by 200. Measured from the previous size instead,
  // aspect 4 would give 200 by 50 after the square, not 300 by 75.
  for (const auto& [aspect, size] : {std::pair(1.f, Vec2(200, 200)), {4.f, {300, 75}}, {0.25f, {50, 200}}}) {
    image.SetAspectRatio(aspect);
    EXPECT_LT(glm::distance(image.Self().Size(), size), 0.01) << aspect;
  }
  EXPECT_LT(glm::distance(image.Self().AnchorMin(), Vec2(0.475f, 0.3f)), 0.001);
}

TEST_F(StreamingTest, AModelIsShownInAFrameIfItHasAPicture) {
  RenoDatabase::Store(ModelDefinition{.ModelId = 7, .TextureAssetId = 1});
  auto& frame = stage.Canvas().AddChild<RectNode>("Frame");
  frame.SetSize({80, 80});
  // The model names asset 1, but no record of that asset is stored yet.
  EXPECT_FALSE(SpritesheetUiImage::ShowPictureOfModelIn(frame, 7));
  RenoDatabase::Store(AssetDefinition{.AssetId = 1});
  ASSERT_TRUE(SpritesheetUiImage::ShowPictureOfModelIn(frame, 7));
  EXPECT_EQ(frame.GetInChildren<SpritesheetUiImage>()->Self().Size(), Vec2(80, 40));
}

TEST_F(StreamingTest, ALatePictureIsDroppedIfTheImageHasChanged) {
  settings.AllowIndividualRemoteAssetLoading = true;
  ASSERT_TRUE(WriteFile(DataFolder() / "tall.png", MakePng(1, 2)));
  const AssetDefinition tall{
      .AssetId = 9, .Type = "Image", .RemoteUrl = FileUrlOf(DataFolder() / "tall.png")};
  auto &patient = MakeImage(), &fickle = MakeImage(), &gone = MakeImage();
  for (auto* image : {&patient, &fickle, &gone}) image->SetTextureAsset(tall);
  // Both changes happen before the wait for downloads, so the tall picture arrives for an image
  // that shows something else and for one that no longer exists.
  fickle.SetTextureAsset({.AssetId = 1});
  gone.Self().Destroy();
  WaitForDownloadsAndJobs();
  EXPECT_EQ(patient.texture->Width(), 1);
  // The tall picture is half as wide as high, so at a height of 200 it is 100 wide. The changed
  // image keeps the 300 of its sprite.
  EXPECT_NEAR(patient.Self().Size().x, 100, 0.01);
  EXPECT_NEAR(fickle.Self().Size().x, 300, 0.01);
  EXPECT_EQ(stage.reports, Notes{});
}
