#include <set>

#include "app/MuseumTest.h"
#include "engine/scene/Calendar.h"
#include "museum/data/balances/BalanceManager.h"
#include "museum/data/save/Progression.h"
#include "museum/data/tasks/TaskManager.h"
#include "museum/launch/DailyRewardsManager.h"
#include "utils/LocalTime.h"

namespace Vantorel::Museum {
namespace {

using namespace Engine;
using namespace std::chrono;
using HiddenObject::HOGGame;

constexpr int kEndOfFirstDay = 101, kEndOfChapter = 102;
constexpr int kLevelOfQuests = 13, kLevelOfChallenges = 17;

// Plays for many days, only by taps. The test itself changes nothing but the date.
class Career : public MuseumTest {
 protected:
  Career() {
    withPictures = std::getenv("QUORVANE_PICTURES");
    offersWheel = true;
  }

  // Starts on that day, counted from 29 May, so that the month ends during the test.
  void StartOnDay(int day) {
    StartAtMenu();
    Shared<Calendar>().offset = local_days(2031y / May / 29) + days(day) + 9h - Zelbrook::Utils::LocalNow();
    driver->beforeReaction = [this](const std::string& screen) {
      if (met.insert(screen).second) SaveScreenshot("career-" + screen);
    };
  }

  void ComeBackOnDay(int day) {
    const auto progress = [] {
      return std::tuple(Balance("currentlevel"), Balance("star"), TaskManager::GetCompletedTaskIds());
    };
    const auto left = progress();
    StartOnDay(day);
    driver->WaitUntilIdle();
    EXPECT_EQ(progress(), left) << "on day " << day;
  }

  void WorkUntil(TaskId taskId) {
    for (int turns = 0; !TaskManager::TaskComplete(taskId); ++turns) {
      ASSERT_LT(turns, 40);
      if (!driver->DoNextTask()) driver->PlayNextLevel();
    }
  }

  void PlayUpToLevel(int level) {
    for (int left = level - Balance("currentlevel"); left > 0; --left) driver->PlayNextLevel();
    EXPECT_EQ(Balance("currentlevel"), level);
  }

  // Plays the levels of a quest or challenge. After each level, the player returns to the museum and
  // continues the quest or challenge there.
  void PlayUntilClaimed(std::initializer_list<const char*> way, int levels) {
    met.erase("claim");
    for (; levels > 0; --levels) {
      EXPECT_FALSE(met.contains("claim"));
      PressAll(way);
      driver->ReactToScreensUntil("the level", [] { return HOGGame::Instance(); });
      driver->WaitUntilIdle();
    }
    EXPECT_TRUE(met.contains("claim"));
  }

  void BuyCoins() {
    const int coins = Balance("coin");
    PressAll({"HUD/Coins/Plus", "First/Coins3/Buy", "Sheet/Yes"});
    driver->WaitUntil("the coins", [&] { return Balance("coin") > coins; });
    driver->Wait(4);
    if (driver->Find("Stores/CoinStore")) driver->PressBack();
    driver->WaitUntilIdle();
  }

  void BuyALookIn(std::string_view task) {
    BeginTask(task);
    driver->ReactToScreensUntil("the choice", [&] { return driver->Find("Choice/Confirm"); });
    driver->Wait(0.5);
    driver->ChooseFurniture(2);
    driver->WaitUntilIdle();
  }

  void SpinTheWheel() {
    driver->Press("MetagameWheelButton/Button");
    driver->Wait(1.5);
    driver->Press("Spin");
    driver->WaitFor("WheelRewardOverlay", 30);
    driver->WaitUntilIdle();
    EXPECT_FALSE(driver->Find("MetagameWheelButton"));
  }

  std::set<std::string> met;
};

TEST_F(Career, ANewPlayerFinishesTheFirstChapterInFourDays) {
  StartOnDay(1);
  driver->WaitUntilIdle();
  WorkUntil(Task("Give the cat a bed").TaskId);
  WorkUntil(Task("Redo the walls").TaskId);

  ComeBackOnDay(2);
  PlayUpToLevel(kLevelOfQuests);
  BuyCoins();
  BuyALookIn("Let there be light");
  WorkUntil(kEndOfFirstDay);

  ComeBackOnDay(3);
  SpinTheWheel();
  PlayUntilClaimed({"TaskListButton/Tasks", "QuestsTab", "List/0", "Details/Play"}, 4);
  PlayUpToLevel(kLevelOfChallenges);

  ComeBackOnDay(4);
  PlayUntilClaimed({"TaskListButton/Tasks", "ChallengesTab", "Today/Foot/Play"}, 3);
  WorkUntil(kEndOfChapter);

  ComeBackOnDay(4);
  EXPECT_THAT(met, testing::IsSupersetOf({"film", "first-lesson", "host", "name", "furniture", "unlocked",
                                          "rewards", "room-finished"}));
  EXPECT_EQ(BalanceManager::PlayerName(), "Robin");
  EXPECT_EQ(DailyRewardsManager::Instance()->Data.ClaimedRewardStreak, 4);
  EXPECT_EQ(Progression::Current().PremiumModelGroupsUnlocked.size(), 1u);
  EXPECT_TRUE(driver->Find("MetagameDonationBoxButton")) << "the first quest's prize";
  EXPECT_THAT(TaskManager::GetAvailableTaskIds(),
              testing::ElementsAre(Task("Follow the footprints outside").TaskId));
}

TEST_F(Career, AHurriedPlayerIsGivenAllThatTheFirstDayPromises) {
  isPlayerImpatient = true;
  settings.seed = SeedOfRun();
  StartOnDay(1);
  driver->WaitUntilIdle();
  const auto hasAll = [] {
    return TaskManager::TaskComplete(Task("Redo the walls").TaskId) &&
           DailyRewardsManager::Instance()->Data.ClaimedRewardStreak == 1;
  };
  // This can take more levels than the tasks need. The simulated player may close the window with the daily
  // reward before claiming it, and the window opens again only after the next level.
  for (int tries = 0; !hasAll(); ++tries) {
    ASSERT_LT(tries, 40) << driver->TakePicture("stuck");
    if (!driver->DoNextTask()) driver->PlayNextLevel();
  }
}

}  // namespace
}  // namespace Vantorel::Museum
