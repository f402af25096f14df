#pragma once

#include "engine/Components.h"
#include "engine/application/Application.h"
#include "engine/base/Random.h"
#include "engine/files/Http.h"
#include "engine/routines/Background.h"
#include "engine/space/Camera.h"
#include "museum/assets/Components.h"
#include "museum/world/RoomsTest.h"
#include "museum/world/streaming/ZoneSpritesheetStreamer.h"
#include "support/LeaksIgnored.h"

namespace Vantorel::Museum {

// Draws a museum in an invisible window. If QUORVANE_PICTURES is set, pictures are saved in that folder.
struct MuseumInView : Test {
  MuseumInView(int width, int height)
      : application({.width = width, .height = height, .offscreen = true, .fixedStep = 0.05}) {
    UseGameContent();
    RegisterEngineComponents();
    Modelling::RegisterModellingComponents();
    RegisterAssetComponents();
    RegisterWorldComponents();
    Services::ProvideOfflineStandInServices();
    Provide<Random>(1);
  }
  ~MuseumInView() override {
    // The sink's lambda holds this object. It is taken out first, because the list of reports is
    // destroyed before the application, which may still report something while it shuts down.
    SetReportSink(previousSink);
    EXPECT_EQ(reports, Notes{});
  }

  void Open(const std::shared_ptr<RenoJsonContainer>& records, const std::string& buildingTemplate) {
    RenoDatabase::RegisterData(records);
    building = Template::Load(buildingTemplate)->Copy<MuseumBuildingManager>(museum);
    furnisher = Template::Load("museum/world/furnisher")->Copy<MuseumFurnisher>(museum);
    camera.Self().SetWorldRotation(LookAlong({1, -1, 1}));
    building->SetDefaultRoomStates();
    CoroutineDirector::StartCoroutine(camera.Self().Add<ZoneSpritesheetStreamer>().AddRegisteredSheets());
    furnisher->ApplyPreload();
  }

  void AwaitLoads() {
    World& world = application.GetWorld();
    // Five calm frames in a row are needed, so that a job started just after a download ends is
    // still waited for. A busy frame starts the count again: calm, calm, busy gives 1, 2, 0.
    for (int calm = 0; calm < 5; application.Frame()) {
      const bool isBusy = world.Get<Http>().IsBusy() || world.Get<Background>().IsBusy();
      calm = isBusy ? 0 : calm + 1;
      // Waits as long as a frame lasts on the game's clock. Otherwise the game's timeout would end before a
      // large sprite sheet is loaded.
      if (isBusy) std::this_thread::sleep_for(std::chrono::milliseconds(50));
    }
  }

  void TakePictureAfter(double seconds, const std::string& name) {
    for (const double end = GameClock().now + seconds; GameClock().IsBefore(end);) application.Frame();
    picture = application.TakePicture();
    if (const char* folder = std::getenv("QUORVANE_PICTURES")) {
      const auto bytes = EncodePng(picture);
      ASSERT_TRUE(WriteFile(std::filesystem::path(folder) / (name + ".png"),
                            std::string(bytes.begin(), bytes.end())));
    }
  }

  LeaksIgnored driver;
  TestDataFolder dataFolder;
  Application application;
  // The museum and its camera are made inside the application's world, so they must be declared
  // after it.
  SpaceNode& museum = application.GetWorld().Scene().AddChild<SpaceNode>("Museum");
  Camera& camera = museum.AddChild("Camera").Add<Camera>();
  Engine::Ref<MuseumBuildingManager> building;
  Engine::Ref<MuseumFurnisher> furnisher;
  Picture picture;
  Notes reports;
  // Declared after the reports, since the sink may write to them as soon as it is set.
  ReportSink previousSink = SetReportSink([this](Severity severity, const std::string& line) {
    if (severity != Severity::Information) reports.push_back(line);
  });
};

}  // namespace Vantorel::Museum
