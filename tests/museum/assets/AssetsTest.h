#pragma once

#include "engine/files/Files.h"
#include "engine/files/Http.h"
#include "engine/render/Picture.h"
#include "engine/routines/Background.h"
#include "museum/assets/AssetSettings.h"
#include "museum/assets/downloads/MethodThrottler.h"
#include "support/TestWorld.h"

// Fixture for tests that create, download and delete files.
struct AssetsTest : testing::Test {
  AssetsTest() { UseRealGameContent(); }

  static std::string MakePng(int width, int height) {
    const auto bytes = Engine::EncodePng(Engine::Picture(width, height));
    return {bytes.begin(), bytes.end()};
  }

  // Waits until requests and background jobs have finished, without advancing the game's clock.
  void WaitForDownloadsAndJobs() {
    for (int idleFrames = 0; idleFrames < 3;) {
      stage.Step(0);
      const bool isBusy = stage.world.Get<Engine::Http>().IsBusy() ||
                          stage.world.Get<Engine::Background>().HasUnfinishedJobs() ||
                          Vantorel::Museum::MethodThrottler::HasMethodsInQueue();
      idleFrames = isBusy ? 0 : idleFrames + 1;
      if (isBusy) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
  }

  void Wait(int seconds) {
    WaitForDownloadsAndJobs();
    for (; seconds > 0; --seconds) {
      stage.Step(1);
      WaitForDownloadsAndJobs();
    }
  }

  // Runs the routine to its end and returns the seconds that it took.
  int RunAndCountSeconds(Engine::Routine routine) {
    const auto running = stage.world.routines.Start(std::move(routine));
    int seconds = 0;
    for (WaitForDownloadsAndJobs(); running.IsRunning() && seconds < 1000; ++seconds) Wait(1);
    return seconds;
  }

  TestWorld stage;
  Vantorel::Museum::AssetSettings& settings = Vantorel::Museum::AssetSettings::Current();
};
