#pragma once

#include "engine/application/Application.h"
#include "engine/space/Camera.h"
#include "museum/world/RoomsTest.h"
#include "support/LeaksIgnored.h"

namespace Vantorel::Museum {

// Draws a museum in an invisible window. If QUORVANE_PICTURES is set, pictures are saved in that folder.
struct MuseumRenderingTest : Test {
  MuseumRenderingTest(int screenWidth, int screenHeight);
  ~MuseumRenderingTest() override;

  void CreateMuseum(const std::shared_ptr<RenoJsonContainer>& museumContent,
                    const std::string& buildingTemplate);
  // Runs frames until all downloads and background jobs have finished.
  void WaitUntilAssetsAreLoaded();
  void TakePictureAfter(double seconds, const std::string& name);

  LeaksIgnored driver;
  TestDataFolder dataFolder;
  Application application;
  SpaceNode& museum = application.GetWorld().Scene().AddChild<SpaceNode>("Museum");
  Camera& camera = museum.AddChild("Camera").Add<Camera>();
  Engine::Ref<MuseumBuildingManager> building;
  Engine::Ref<MuseumFurnisher> furnisher;
  Picture picture;
  Notes reports;
  ReportSink previousSink = SetReportSink([this](Severity severity, const std::string& line) {
    if (severity != Severity::Information) reports.push_back(line);
  });
};

}  // namespace Vantorel::Museum
