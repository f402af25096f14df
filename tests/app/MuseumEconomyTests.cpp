#include "app/MuseumTest.h"
#include "app/PanelTest.h"
#include "hidden-object/core/player/Api.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/presentation/museum-side/DailyWheel.h"
#include "hidden-object/presentation/popups/PopUpManager.h"
#include "services/local/LocalSettings.h"
#include "utils/LocalTime.h"

namespace {

using namespace Engine;
using namespace HiddenObject;
using namespace std::chrono_literals;
using metagame::Api;

// Tests of quests, challenges and stores that the player opens from the real museum.
class MuseumEconomy : public MuseumTest {
 protected:
  static constexpr int kLevel = 24;

  MuseumEconomy() { withPictures = std::getenv("QUORVANE_PICTURES"); }

  void Arrive(const char* openTask) {
    PlayUpTo(openTask, kLevel, 3);
    Services::LocalSettings::Current().rewardedAdSeconds = 0.5;
  }
  void LeaveByBackKey(const std::string& screen) {
    driver->Wait(1);
    driver->PressBack();
    driver->WaitUntilHidden(screen);
    const bool hasMuseumReacted = driver->Find("ConfirmBox");
    EXPECT_FALSE(hasMuseumReacted) << "to the back key that closed " << screen;
  }

  // Plays the levels from the start panel of the first one to the result of the last one, and claims the
  // reward.
  void WinLevelsAndClaimReward(int levelCount, const std::string& screenshotName) {
    for (int levelNumber = 1; levelNumber <= levelCount; ++levelNumber) {
      driver->WaitForStartPanel();
      if (levelNumber == 1) SaveScreenshot(screenshotName + "-start");
      driver->StartLevel();
      PanelTest::FinishLevelWithScore(20000);
      if (levelNumber == levelCount) break;
      const Ref finishedLevel(driver->Level());
      driver->Press("Continue");
      driver->ReactToScreensUntil("the level to end", [&] { return !finishedLevel; }, 30);
    }
    driver->WaitFor("Claim");
    SaveScreenshot(screenshotName + "-claim");
    driver->ClaimRewards();
    SaveScreenshot(screenshotName + "-result");
  }
};

TEST_F(MuseumEconomy, EveryStoreOpensFromItsButtonsAndLeavesTheMuseumAsItWas) {
  Arrive("Hang a new gate");
  SaveScreenshot("museum");
  const struct {
    const char* picture;
    std::vector<const char*> way;
    const char* store;
  } cases[]{
      {"hud-coins", {"HUD/Coins/Plus"}, "Stores/CoinStore"},
      {"hud-energy", {"HUD/Energy/Plus"}, "Stores/EnergyStore"},
      {"side-offers", {"MetagameNoAdsButton/Button"}, "Stores/OffersStore"},
      {"side-boosters", {"MetagameBoosterStoreButton/Button"}, "Stores/BoosterStore"},
      {"settings-offers", {"MuseumSettings", "OffersTab", "Stores/Offers/Open"}, "Stores/OffersStore"},
      {"settings-coins", {"MuseumSettings", "OffersTab", "Stores/Coins/Open"}, "Stores/CoinStore"},
      {"settings-energy", {"MuseumSettings", "OffersTab", "Stores/Energy/Open"}, "Stores/EnergyStore"},
      {"settings-boosters", {"MuseumSettings", "OffersTab", "Stores/Boosters/Open"}, "Stores/BoosterStore"}};
  for (const auto& [picture, way, store] : cases) {
    SCOPED_TRACE(picture);
    for (const char* button : way) driver->Press(button);
    driver->WaitFor(store);
    SaveScreenshot(picture);
    LeaveByBackKey(store);
    driver->WaitFor("NextLevel");
    EXPECT_TRUE(Shared<GameSO>().HUDVisible);
  }

  const int coins = Balance("coin");
  PressAll({"MetagameNoAdsButton/Button", "First/welcome/Buy"});
  LeaveByBackKey("StandInBox");
  EXPECT_TRUE(RemoveWarningsContaining("Purchase failed"));
  PressAll({"Error/Frame/Close", "First/welcome/Buy", "Sheet/Yes"});
  SaveScreenshot("offer-bought");
  driver->WaitUntilHidden("Stores/OffersStore");
  driver->WaitFor("NextLevel");
  SaveScreenshot("museum-no-ads");
  driver->WaitUntilHidden("MetagameNoAdsButton");
  ResumeGame();
  EXPECT_EQ(Balance("coin"), coins + 1500);
}

TEST_F(MuseumEconomy, APostponedWheelCanBeOpenedWithItsButton) {
  Arrive("Hang a new gate");
  DailyWheel::setWheelViewToYesterday();
  Api::Commit();
  offersWheel = true;
  ResumeGame();
  Services::LocalSettings::Current().rewardedAdSeconds = 0.5;
  driver->WaitFor("RewardWheel", 60);
  SaveScreenshot("wheel");
  PopUpManager::Instance()->ShowAdUnavailablePopUp();
  LeaveByBackKey("AlertPanel");
  driver->Wait(2);
  ASSERT_TRUE(driver->Find("RewardWheel")) << "the back key closes only the topmost screen";
  LeaveByBackKey("RewardWheel");
  driver->WaitUntilIdle();
  SaveScreenshot("wheel-button");
  driver->Press("MetagameWheelButton/Button");
  driver->Wait(1);
  driver->Press("Spin");
  driver->WaitFor("WheelRewardOverlay", 20);
  SaveScreenshot("wheel-prize");
  LeaveByBackKey("WheelRewardOverlay");
  LeaveByBackKey("RewardWheel");
  EXPECT_FALSE(driver->Find("MetagameWheelButton"));
  driver->PressBack();
  driver->WaitFor("ConfirmBox");
}

TEST_F(MuseumEconomy, AFinishedRoomUnlocksAQuestWhoseRewardIsFurniture) {
  Arrive("Get the clock ticking");
  PressAll({"TaskListButton/Tasks", "Task/Do"});
  driver->beforeReaction = [this](const std::string& screen) {
    if (screen != "room-finished") return;
    SaveScreenshot(screen);
    driver->Tap("RoomFinishedOverlay/Frame/Play");
  };
  driver->ReactToScreensUntil("the quest", [&] { return driver->Find("Details/Play"); }, 120);
  SaveScreenshot("room-quest");
  driver->Press("Details/Play");
  WinLevelsAndClaimReward(3, "room-quest");
  driver->Press("Card/Action");
  driver->WaitUntilLevelIsLeft();
  driver->WaitFor("Choice/Row", 30);
  const int coins = Balance("coin");
  SaveScreenshot("room-quest-prize");
  driver->Press("Choice/Confirm");
  driver->WaitUntilIdle();
  EXPECT_EQ(Balance("coin"), coins) << "the prize costs nothing";
  PressAll({"TaskListButton/Tasks", "QuestsTab", "RoomQuests"});
  SaveScreenshot("room-quests");
}

TEST_F(MuseumEconomy, AQuestAndAChallengeArePlayedFromTheirTabs) {
  Arrive("Hang a new gate");
  Shared<Calendar>().offset = Zelbrook::Utils::LocalToday() + 12h - Zelbrook::Utils::LocalNow();
  PressAll({"TaskListButton/Tasks", "QuestsTab"});
  SaveScreenshot("quests");
  driver->Press("List/0");
  SaveScreenshot("quest");
  driver->PressBack();
  driver->WaitUntilHidden("Details");
  driver->Press("List/0");
  driver->Press("Details/Play");
  WinLevelsAndClaimReward(4, "quest");
  EXPECT_EQ(TextOf("Verdict/Small"), "You've completed this quest!\nMore quests are waiting in the museum!");
  driver->Press("Card/Action");
  driver->WaitFor("FeatureUnlockInfoPanel", 20);
  SaveScreenshot("quest-unlocked");
  LeaveByBackKey("FeatureUnlockInfoPanel");
  driver->WaitUntilIdle();
  SaveScreenshot("quest-after");
  EXPECT_TRUE(driver->Find("MetagameDonationBoxButton"));

  PressAll({"TaskListButton/Tasks", "ChallengesTab"});
  SaveScreenshot("challenges");
  driver->Press("Today/Foot/Play");
  WinLevelsAndClaimReward(3, "challenge");
  driver->WaitUntilIdle();
  PressAll({"TaskListButton/Tasks", "ChallengesTab"});
  SaveScreenshot("challenges-after");
  EXPECT_EQ(TextOf("Today/Foot/Bar/Words"), "Completed");
  EXPECT_EQ(Api::GetLevel(), kLevel);
}

TEST_F(MuseumEconomy, AfterItsLevelThePlayerIsAskedForFeedbackAndPaidForIt) {
  PlayUpTo("Hang a new gate", 30, 3);
  driver->Press("NextLevel");
  driver->WaitForStartPanel();
  driver->StartLevel();
  PanelTest::FinishLevelWithScore(20000);
  driver->Press("FeedbackPanel/Frame/OK");
  const int coins = Balance("coin");
  for (const auto& [field, words] : {std::pair("Message", "Hello"), std::pair("Email", "a@b.c")}) {
    driver->Press(std::string("FeedbackForm/") + field);
    driver->Type(words);
  }
  driver->Press("Send");
  driver->WaitUntilHidden("FeedbackForm");
  SaveScreenshot("feedback-paid");
  EXPECT_EQ(Balance("coin"), coins + 250);
  driver->Press("Continue");
  driver->WaitForStartPanel();
}

}  // namespace
