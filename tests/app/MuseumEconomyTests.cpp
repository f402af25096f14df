/*
 * Plays the complete game through its screens, pressing buttons by their paths, to check stores,
 * the reward wheel, quests, challenges and paid feedback. Each test starts at a named task, waits
 * for screens to appear or vanish, and compares balances from before and after a step. The steps
 * build on each other: a screen has to be closed before the next button of the museum is pressed.
 * LeaveByBackKey closes a screen and WinLevelsAndClaimReward plays a row of levels, so the tests
 * hold little more than the order of the screens.
 */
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

// Tests quests, challenges and stores in the complete game. The player opens them in the museum, the part of
// the game outside the levels.
class MuseumEconomy : public MuseumTest {
 protected:
  static constexpr int kLevel = 24;

  // The variable counts as set whatever its value, so 0 also turns the pictures on.
  MuseumEconomy() { withPictures = std::getenv("QUORVANE_PICTURES"); }

  void EnterMuseumWithTask(const char* openTask) {
    StartAtTask(openTask, kLevel, 3);
    Services::LocalSettings::Current().rewardedAdSeconds = 0.5;
  }
  // Closes one screen and checks that the key press went no further. The museum itself answers the
  // back key with ConfirmBox, so finding that box here means that one press was handled twice.
  void LeaveByBackKey(const std::string& screen) {
    player->Wait(1);
    player->PressBack();
    player->WaitUntilHidden(screen);
    const bool hasMuseumReacted = player->Find("ConfirmBox");
    EXPECT_FALSE(hasMuseumReacted) << "to the back key that closed " << screen;
  }

  // Plays the levels from the start panel of the first one to the result of the last one, and claims the
  // reward.
  void WinLevelsAndClaimReward(int levelCount, const std::string& screenshotName) {
    // The last level is left on its result, where Claim is waited for. With a levelCount of 3,
    // Continue is pressed twice, after levels 1 and 2.
    for (int levelNumber = 1; levelNumber <= levelCount; ++levelNumber) {
      player->WaitForStartPanel();
      if (levelNumber == 1) SaveScreenshot(screenshotName + "-start");
      player->StartLevel();
      PanelTest::FinishLevelWithScore(20000);
      if (levelNumber == levelCount) break;
      // Taken before Continue is pressed, because it has to refer to the level that ends. Waiting
      // for its destruction keeps the next pass from acting on the old level.
      const Ref finishedLevel(player->Level());
      const auto isLevelDestroyed = [&] { return !finishedLevel; };
      player->Press("Continue");
      player->ReactToScreensUntil("the level to end", isLevelDestroyed, 30);
    }
    player->WaitFor("Claim");
    SaveScreenshot(screenshotName + "-claim");
    player->ClaimRewards();
    SaveScreenshot(screenshotName + "-result");
  }
};

TEST_F(MuseumEconomy, EveryStoreOpensWithItsButtonsAndReturnsToTheMuseum) {
  EnterMuseumWithTask("Hang a new gate");
  SaveScreenshot("museum");
  const struct {
    const char* picture;
    std::vector<const char*> buttons;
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
  // Each case begins and ends in the museum. The settings cases press three buttons, yet a single
  // back key has to lead back far enough for the next case to start.
  for (const auto& [picture, buttons, store] : cases) {
    SCOPED_TRACE(picture);
    for (const char* button : buttons) player->Press(button);
    player->WaitFor(store);
    SaveScreenshot(picture);
    LeaveByBackKey(store);
    player->WaitFor("NextLevel");
    EXPECT_TRUE(Shared<GameSO>().HUDVisible);
  }

  // The first purchase is given up with the back key and must end in a warning and an error box.
  // The second one is confirmed.
  const int coins = Balance("coin");
  PressAll({"MetagameNoAdsButton/Button", "First/welcome/Buy"});
  LeaveByBackKey("StandInBox");
  EXPECT_TRUE(RemoveWarningsContaining("Purchase failed"));
  PressAll({"Error/Frame/Close", "First/welcome/Buy", "Sheet/Yes"});
  SaveScreenshot("offer-bought");
  player->WaitUntilHidden("Stores/OffersStore");
  player->WaitFor("NextLevel");
  SaveScreenshot("museum-no-ads");
  player->WaitUntilHidden("MetagameNoAdsButton");
  // The balance is compared after ResumeGame, so the bought coins have to survive it. Exactly 1500
  // more also means that the abandoned purchase paid nothing.
  ResumeGame();
  EXPECT_EQ(Balance("coin"), coins + 1500);
}

TEST_F(MuseumEconomy, APostponedWheelCanBeOpenedWithItsButton) {
  EnterMuseumWithTask("Hang a new gate");
  // The changed day of the wheel is committed before ResumeGame, so that the resumed game finds it
  // in the save.
  DailyWheel::setWheelViewToYesterday();
  Api::CommitSave();
  offersWheel = true;
  ResumeGame();
  Services::LocalSettings::Current().rewardedAdSeconds = 0.5;
  player->WaitFor("RewardWheel", 60);
  SaveScreenshot("wheel");
  PopUpManager::Instance()->ShowAdUnavailablePopUp();
  LeaveByBackKey("AlertPanel");
  // Gives a wheel that was closed by mistake the time to vanish before the check.
  player->Wait(2);
  ASSERT_TRUE(player->Find("RewardWheel")) << "the back key closes only the topmost screen";
  LeaveByBackKey("RewardWheel");
  player->ReactToScreensUntilIdle();
  SaveScreenshot("wheel-button");
  player->Press("MetagameWheelButton/Button");
  player->Wait(1);
  player->Press("Spin");
  player->WaitFor("WheelRewardOverlay", 20);
  SaveScreenshot("wheel-prize");
  LeaveByBackKey("WheelRewardOverlay");
  LeaveByBackKey("RewardWheel");
  // Closing the wheel without a spin left its button in place, but after a spin the button is
  // gone. With no screen open, the back key now reaches the museum and brings up ConfirmBox.
  EXPECT_FALSE(player->Find("MetagameWheelButton"));
  player->PressBack();
  player->WaitFor("ConfirmBox");
}

TEST_F(MuseumEconomy, AFinishedRoomUnlocksAQuestWhoseRewardIsFurniture) {
  EnterMuseumWithTask("Get the clock ticking");
  PressAll({"TaskListButton/Tasks", "Task/Do"});
  // Runs before the player's usual reaction to a screen. It handles only the finished room, by
  // tapping Play, and leaves other screens to ReactToScreensUntil.
  player->callbackBeforeReaction = [this](const std::string& screen) {
    if (screen != "room-finished") return;
    SaveScreenshot(screen);
    player->Tap("RoomFinishedOverlay/Frame/Play");
  };
  player->ReactToScreensUntil("the quest", [&] { return player->Find("Details/Play"); }, 120);
  SaveScreenshot("room-quest");
  player->Press("Details/Play");
  WinLevelsAndClaimReward(3, "room-quest");
  player->Press("Card/Action");
  player->WaitUntilLevelIsLeft();
  player->WaitFor("Choice/Row", 30);
  // Read after the quest's reward was claimed, so that the comparison covers only the choice of
  // furniture.
  const int coins = Balance("coin");
  SaveScreenshot("room-quest-prize");
  player->Press("Choice/Confirm");
  player->ReactToScreensUntilIdle();
  EXPECT_EQ(Balance("coin"), coins) << "the prize costs nothing";
  PressAll({"TaskListButton/Tasks", "QuestsTab", "RoomQuests"});
  SaveScreenshot("room-quests");
}

TEST_F(MuseumEconomy, AQuestAndAChallengeArePlayedFromTheirTabs) {
  EnterMuseumWithTask("Hang a new gate");
  // Moves the game's clock to noon of the current day, so that midnight cannot pass during the
  // test. At 23:00 the offset is minus 11 hours, at 9:00 it is plus 3.
  Shared<Calendar>().offset = Zelbrook::Utils::LocalToday() + 12h - Zelbrook::Utils::LocalNow();
  PressAll({"TaskListButton/Tasks", "QuestsTab"});
  SaveScreenshot("quests");
  player->Press("List/0");
  SaveScreenshot("quest");
  // Closes the quest and opens it again, so it must stay available until it is played.
  player->PressBack();
  player->WaitUntilHidden("Details");
  player->Press("List/0");
  player->Press("Details/Play");
  WinLevelsAndClaimReward(4, "quest");
  EXPECT_EQ(TextOf("Verdict/Small"), "You've completed this quest!\nMore quests are waiting in the museum!");
  player->Press("Card/Action");
  player->WaitFor("FeatureUnlockInfoPanel", 20);
  SaveScreenshot("quest-unlocked");
  LeaveByBackKey("FeatureUnlockInfoPanel");
  player->ReactToScreensUntilIdle();
  SaveScreenshot("quest-after");
  EXPECT_TRUE(player->Find("MetagameDonationBoxButton"));

  PressAll({"TaskListButton/Tasks", "ChallengesTab"});
  SaveScreenshot("challenges");
  player->Press("Today/Foot/Play");
  WinLevelsAndClaimReward(3, "challenge");
  player->ReactToScreensUntilIdle();
  PressAll({"TaskListButton/Tasks", "ChallengesTab"});
  SaveScreenshot("challenges-after");
  EXPECT_EQ(TextOf("Today/Foot/Bar/Words"), "Completed");
  // The seven levels of the quest and the challenge must not advance the player's own level.
  EXPECT_EQ(Api::GetLevel(), kLevel);
}

TEST_F(MuseumEconomy, ThePlayerIsPaidForFeedbackAfterALevel) {
  StartAtTask("Hang a new gate", 30, 3);
  player->Press("NextLevel");
  player->WaitForStartPanel();
  player->StartLevel();
  PanelTest::FinishLevelWithScore(20000);
  player->Press("FeedbackPanel/Frame/OK");
  // Read after the level is won, so that the difference of 250 comes from the feedback alone.
  const int coins = Balance("coin");
  for (const auto& [field, words] : {std::pair("Message", "Hello"), std::pair("Email", "a@b.c")}) {
    player->Press(std::string("FeedbackForm/") + field);
    player->Type(words);
  }
  player->Press("Send");
  player->WaitUntilHidden("FeedbackForm");
  SaveScreenshot("feedback-paid");
  EXPECT_EQ(Balance("coin"), coins + 250);
  // The result of the level must still be there behind the form and lead on to the next level.
  player->Press("Continue");
  player->WaitForStartPanel();
}

}  // namespace
