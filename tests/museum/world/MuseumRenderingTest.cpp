/*
 * Sets up an offscreen game with a fixed time step and a fixed random seed, so that pictures of a
 * museum can be compared with expected colours. The constructor registers components and services,
 * then a test creates the museum, waits for its assets and takes pictures. The destructor fails
 * the test if anything but information was reported.
 */
#include "museum/world/MuseumRenderingTest.h"

#include "engine/Components.h"
#include "engine/base/Random.h"
#include "engine/files/Http.h"
#include "engine/routines/Background.h"
#include "museum/assets/Components.h"
#include "museum/world/streaming/ZoneSpritesheetStreamer.h"

namespace Vantorel::Museum {

MuseumRenderingTest::MuseumRenderingTest(int screenWidth, int screenHeight)
    : application({.width = screenWidth, .height = screenHeight, .offscreen = true, .fixedStep = 0.05}) {
  UseRealGameContent();
  RegisterEngineComponents();
  Modelling::RegisterModellingComponents();
  RegisterAssetComponents();
  RegisterWorldComponents();
  Services::ProvideOfflineStandInServices();
  CreateSharedObject<Random>(1);
}

MuseumRenderingTest::~MuseumRenderingTest() {
  // The old sink returns before the members are destroyed, so that a late message cannot reach the
  // list of reports after its end.
  SetReportSink(previousSink);
  EXPECT_EQ(reports, Notes{});
}

void MuseumRenderingTest::CreateMuseum(const std::shared_ptr<RenoJsonContainer>& museumContent,
                                       const std::string& buildingTemplate) {
  RenoDatabase::RegisterData(museumContent);
  building = Template::Load(buildingTemplate)->Copy<MuseumBuildingManager>(museum);
  furnisher = Template::Load("museum/world/furnisher")->Copy<MuseumFurnisher>(museum);
  camera.Self().SetWorldRotation(LookAlong({1, -1, 1}));
  building->SetDefaultRoomStates();
  CoroutineDirector::StartCoroutine(camera.Self().Add<ZoneSpritesheetStreamer>().PrepareSheetsOfAllRooms());
  furnisher->ApplyPreload();
}

void MuseumRenderingTest::WaitUntilAssetsAreLoaded() {
  World& world = application.GetWorld();
  // The count returns to 0 at a busy frame, so the loop ends after five idle frames in succession
  // and not in a short gap between two jobs.
  for (int idleFrames = 0; idleFrames < 5; application.Frame()) {
    const bool isBusy = world.Get<Http>().IsBusy() || world.Get<Background>().HasUnfinishedJobs();
    idleFrames = isBusy ? 0 : idleFrames + 1;
    // Each frame advances the game's clock by 0.05 seconds. Without the same wait in real time, the game's
    // timeout would end before a large sprite sheet is loaded.
    if (isBusy) std::this_thread::sleep_for(std::chrono::milliseconds(50));
  }
}

void MuseumRenderingTest::TakePictureAfter(double seconds, const std::string& name) {
  // Time is counted on the game's clock: at 0.05 seconds a frame, 1.1 seconds take about 22
  // frames, however slowly they are drawn.
  for (const double end = GameClock().now + seconds; GameClock().IsInFuture(end);) application.Frame();
  picture = application.TakePicture();
  const char* folder = std::getenv("QUORVANE_PICTURES");
  // Without a folder the picture still stays in the member, from which tests read their colours.
  if (!folder) return;
  const auto bytes = EncodePng(picture);
  const auto file = std::filesystem::path(folder) / (name + ".png");
  ASSERT_TRUE(WriteFile(file, std::string(bytes.begin(), bytes.end())));
}

}  // namespace Vantorel::Museum
