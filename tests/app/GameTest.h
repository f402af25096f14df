#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "app/Game.h"
#include "app/SimulatedPlayer.h"
#include "engine/base/Report.h"
#include "support/LeaksIgnored.h"

// Runs the whole game without a visible window and with its own data folder. The museum, the part of the game
// outside the levels, is only loaded if `settings.museum` is true. A test fails on each warning or error that
// it doesn't remove from `reports`. Environment variables: QUORVANE_PICTURES is a folder in which pictures of
// the test are kept. QUORVANE_SIZE=2400x1080 sets the size of the screen, and QUORVANE_LANGUAGE=fr the
// language.
//
//   settings.level = 7;
//   settings.mode = PlayMode::NIGHT;
//   Start();
//   player->Tap("Play");
class GameTest : public testing::Test {
 protected:
  GameTest();
  ~GameTest() override;

  // Starts the game. After Quit, it continues with the saved progress.
  void Start();
  void Quit();
  std::string TextOf(const std::string& nodeName);
  // Removes from `reports` all warnings and errors that contain this text. Returns their number.
  size_t RemoveWarningsContaining(std::string_view text);
  void PressAll(std::initializer_list<const char*> buttons);
  // Returns the seed for tests that play at random. It stays the same in each run unless --gtest_shuffle or
  // --gtest_random_seed=N is used.
  static uint32_t RandomSeedOfTestRun();
  // Waits 1.5 seconds for running animations first. Does nothing unless QUORVANE_PICTURES is set.
  void SaveScreenshot(const std::string& name);

  LeaksIgnored leaks;
  const std::filesystem::path folder;
  App::Settings settings;
  bool offersWheel = false;           // whether the daily wheel is offered after the start
  bool playerAddsRandomTaps = false;  // whether ImpatientSimulatedPlayer plays instead of SimulatedPlayer
  std::vector<std::string> reports;
  std::unique_ptr<App::Game> game;
  std::unique_ptr<App::SimulatedPlayer> player;

 private:
  void CreateSimulatedPlayer();

  Engine::ReportSink previousSink_;
};
