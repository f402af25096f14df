#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "app/Game.h"
#include "app/SimulatedPlayer.h"
#include "engine/base/Report.h"
#include "support/LeaksIgnored.h"

// The whole game, unseen, with a data folder of its own; standalone unless `settings.museum` is set.
// A test fails on every warning or error that it has not taken out of `reports`. Pictures stay in the folder
// that QUORVANE_PICTURES names, if it is set, and QUORVANE_SIZE=2400x1080 plays on another screen,
// QUORVANE_LANGUAGE=fr in another language.
//
//   settings.level = 7;
//   settings.mode = PlayMode::NIGHT;
//   Start();
//   driver->Tap("Play");
class GameTest : public testing::Test {
 protected:
  GameTest();
  ~GameTest() override;

  // After Quit, with what was saved.
  void Start();
  void Quit();
  std::string TextOf(const std::string& name);
  // Forgets the reports that contain the text; false when there was none.
  bool TakeReports(std::string_view text);
  void PressAll(std::initializer_list<const char*> buttons);
  // For whoever plays by chance: each run is like the last, but for --gtest_shuffle or --gtest_random_seed=N.
  static uint32_t SeedOfRun();
  // Once things have come to rest, and only when pictures are kept.
  void Picture(const std::string& name);

  LeaksIgnored leaks;
  const std::filesystem::path folder;
  App::Settings settings;
  bool offersWheel = false;  // the day's, at the start
  bool isHurried = false;    // see HurriedPlayer
  std::vector<std::string> reports;
  std::unique_ptr<App::Game> game;
  std::unique_ptr<App::SimulatedPlayer> driver;

 private:
  Engine::ReportSink previousSink_;
};
