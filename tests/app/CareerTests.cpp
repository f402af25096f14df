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

// Plays for several days, like a real player. The test itself changes nothing but the date.
class Career : public MuseumTest {
 protected:
  Career() {
    withPictures = std::getenv("QUORVANE_PICTURES");
    offersWheel = true;
  }

  // Starts the game and sets its date to `day` days after 29 May. A test that plays on several days then also
  // covers the end of a month.
  void StartOnDay(int day) {
    StartAtMenu();
    Shared<Calendar>().offset = local_days(2031y / May / 29) + days(day) + 9h - Zelbrook::Utils::LocalNow();
    player->callbackBeforeReaction = [this](const std::string& screen) {
      if (seenScreens.insert(screen).second) SaveScreenshot("career-" + screen);
    };
  }

  void ComeBackOnDay(int day) {
    const auto progress = [] {
      return std::tuple(Balance("currentlevel"), Balance("star"), TaskManager::GetCompletedTaskIds());
    };
    const auto left = progress();
    StartOnDay(day);
    player->ReactToScreensUntilIdle();
    EXPECT_EQ(progress(), left) << "on day " << day;
  }

  void PlayUntilCompleted(TaskId taskId) {
    for (int rounds = 0; !TaskManager::TaskComplete(taskId); ++rounds) {
      ASSERT_LT(rounds, 40);
      if (!player->DoNextTask()) player->PlayNextLevel();
    }
  }

  void PlayUpToLevel(int level) {
    for (int left = level - Balance("currentlevel"); left > 0; --left) player->PlayNextLevel();
    EXPECT_EQ(Balance("currentlevel"), level);
  }

  // Plays the levels of a quest or challenge. After each level, the player returns to the museum and
  // continues the quest or challenge there.
  void PlayUntilClaimed(std::initializer_list<const char*> buttons, int levelCount) {
    seenScreens.erase("claim");
    for (; levelCount > 0; --levelCount) {
      EXPECT_FALSE(seenScreens.contains("claim"));
      PressAll(buttons);
      player->ReactToScreensUntil("the level", [] { return HOGGame::Instance(); });
      player->ReactToScreensUntilIdle();
    }
    EXPECT_TRUE(seenScreens.contains("claim"));
  }

  void BuyCoins() {
    const int coins = Balance("coin");
    PressAll({"HUD/Coins/Plus", "First/Coins3/Buy", "Sheet/Yes"});
    player->WaitUntil("the coins", [&] { return Balance("coin") > coins; });
    player->Wait(4);
    if (player->Find("Stores/CoinStore")) player->PressBack();
    player->ReactToScreensUntilIdle();
  }

  void BuyDesignDuring(std::string_view task) {
    BeginTask(task);
    player->ReactToScreensUntil("the choice", [&] { return player->Find("Choice/Confirm"); });
    player->Wait(0.5);
    player->ChooseFurniture(2);
    player->ReactToScreensUntilIdle();
  }

  void SpinTheWheel() {
    player->Press("MetagameWheelButton/Button");
    player->Wait(1.5);
    player->Press("Spin");
    player->WaitFor("WheelRewardOverlay", 30);
    player->ReactToScreensUntilIdle();
    EXPECT_FALSE(player->Find("MetagameWheelButton"));
  }

  std::set<std::string> seenScreens;
};

TEST_F(Career, ANewPlayerFinishesTheFirstChapterInFourDays) {
  StartOnDay(1);
  player->ReactToScreensUntilIdle();
  PlayUntilCompleted(Task("Give the cat a bed").TaskId);
  PlayUntilCompleted(Task("Redo the walls").TaskId);

  ComeBackOnDay(2);
  PlayUpToLevel(kLevelOfQuests);
  BuyCoins();
  BuyDesignDuring("Let there be light");
  PlayUntilCompleted(kEndOfFirstDay);

  ComeBackOnDay(3);
  SpinTheWheel();
  PlayUntilClaimed({"TaskListButton/Tasks", "QuestsTab", "List/0", "Details/Play"}, 4);
  PlayUpToLevel(kLevelOfChallenges);

  ComeBackOnDay(4);
  PlayUntilClaimed({"TaskListButton/Tasks", "ChallengesTab", "Today/Foot/Play"}, 3);
  PlayUntilCompleted(kEndOfChapter);

  ComeBackOnDay(4);
  EXPECT_THAT(seenScreens, testing::IsSupersetOf({"film", "first-lesson", "host", "name", "furniture",
                                                  "unlocked", "rewards", "room-finished"}));
  EXPECT_EQ(BalanceManager::PlayerName(), "Robin");
  EXPECT_EQ(DailyRewardsManager::Instance()->Data.ClaimedRewardStreak, 4);
  EXPECT_EQ(Progression::Current().PremiumModelGroupsUnlocked.size(), 1u);
  EXPECT_TRUE(player->Find("MetagameDonationBoxButton")) << "the first quest's prize";
  EXPECT_THAT(TaskManager::GetAvailableTaskIds(),
              testing::ElementsAre(Task("Follow the footprints outside").TaskId));
}

TEST_F(Career, AHurriedPlayerGetsAllRewardsOfTheFirstDay) {
  playerAddsRandomTaps = true;
  settings.seed = RandomSeedOfTestRun();
  StartOnDay(1);
  player->ReactToScreensUntilIdle();
  const auto hasAll = [] {
    return TaskManager::TaskComplete(Task("Redo the walls").TaskId) &&
           DailyRewardsManager::Instance()->Data.ClaimedRewardStreak == 1;
  };
  // Tasks cost stars, which the player earns by playing levels. The daily reward can require additional
  // levels: the impatient player may close the reward's window without claiming the reward, and the window
  // opens again only after the next level.
  for (int tries = 0; !hasAll(); ++tries) {
    ASSERT_LT(tries, 40) << player->TakePicture("stuck");
    if (!player->DoNextTask()) player->PlayNextLevel();
  }
}

}  // namespace
}  // namespace Vantorel::Museum
