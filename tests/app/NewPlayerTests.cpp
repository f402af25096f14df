/*
 * Lets a simulated player go through the game's own screens, then checks the level counter and the
 * finished tasks. A test sets its options, starts the game and hands control to the player until a
 * condition holds. The counter is 0 during the first level and 2 after two levels are won.
 */
#include <fmt/ranges.h>

#include "app/Demo.h"
#include "app/MuseumTest.h"
#include "game-bridge/RenovationGameApi.h"
#include "museum/data/balances/BalanceManager.h"
#include "museum/data/tasks/TaskManager.h"

namespace Vantorel::Museum {
namespace {

using NewPlayer = MuseumTest;

TEST_F(NewPlayer, PlaysTwoLevelsAndATaskWithTutorials) {
  Start();
  std::vector<std::string> seenScreens;
  // Runs before the player reacts to a screen. Repeated reactions to one screen count once, except
  // in the first lesson, whose steps are counted: "level level" gives one entry, "first-lesson
  // first-lesson" gives two.
  player->callbackBeforeReaction = [&](const std::string& screen) {
    if (!seenScreens.empty() && seenScreens.back() == screen && screen != "first-lesson") return;
    seenScreens.push_back(screen);
    if (std::getenv("QUORVANE_PICTURES"))
      player->TakePicture(fmt::format("new-{:02}-{}", seenScreens.size(), screen));
  };
  player->ReactToScreensUntilIdle();
  player->TakePicture("new-at-rest");

  // Repetitions were merged before this filter, so two equal screens with only a dialogue between
  // them both stay in the list.
  std::erase_if(seenScreens,
                [](const std::string& screen) { return screen == "host" || screen == "dialogue"; });
  EXPECT_EQ(fmt::format("{}", fmt::join(seenScreens, " ")),
            "menu film start-panel level first-lesson first-lesson name "
            "first-lesson first-lesson first-lesson start-panel level result tasks daily-reward");
  EXPECT_EQ(Balance("currentlevel"), 2);
  EXPECT_EQ(BalanceManager::PlayerName(), "Robin");
  EXPECT_FALSE(RenovationGame::RenovationGameApi::Metagame().TutorialRunning());
  EXPECT_TRUE(player->DoNextTask());
}

TEST_F(NewPlayer, QuittingInTheFirstLevelRepeatsItsTutorial) {
  withPictures = false;
  StartAtMenu();
  // Something must be found before the second start, so that the level is left half done.
  player->ReactToScreensUntil("a find", [&] { return player->CountFoundObjects() > 0; });
  StartAtMenu();
  player->ReactToScreensUntil("the level", [] { return HiddenObject::HOGGame::Instance(); }, 60);
  EXPECT_EQ(Balance("currentlevel"), 0);
  player->ReactToScreensUntil("the lesson", [&] { return player->Find("Lesson/Parts"); }, 120);
  EXPECT_EQ(TaskManager::CompletedTaskCount(), 1);
}

TEST_F(NewPlayer, CanStartWithARequestedLevel) {
  settings.level = 15;
  Start();
  player->ReactToScreensUntil("the level", [] { return HiddenObject::HOGGame::Instance(); });
  EXPECT_EQ(Balance("currentlevel"), 15);
  player->ReactToScreensUntil("the lesson", [&] { return player->Find("Lesson/Parts"); });
  player->Wait(2);
  EXPECT_EQ(Balance("currentlevel"), 16);
  EXPECT_FALSE(HiddenObject::HOGGame::Instance());
}

using Demonstration = MuseumTest;

TEST_F(Demonstration, TheDemonstrationContinuesTheSavedProgress) {
  withPictures = false;
  StartAtTask("Lay a new floor", 15, 0);
  // The starting point can include finished tasks, so the demonstration is measured against this
  // count: one task more, and level 15 becomes 16.
  const int tasks = TaskManager::CompletedTaskCount();
  App::PlayDemoAndSavePictures(*game, folder / "demo");
  EXPECT_EQ(std::pair(Balance("currentlevel"), TaskManager::CompletedTaskCount()), std::pair(16, tasks + 1));
}

}  // namespace
}  // namespace Vantorel::Museum
