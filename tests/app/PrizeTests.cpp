/*
 * Follows prizes from the moment they are won to the player's balances and the screens that show
 * them. The fixture enters a level and leaves it again, so that the tests begin in the museum with
 * the fake advertisements in place. Most checks compare the balances before and after a prize,
 * which works only if the balance can still grow. That is why unlimited energy is removed before
 * such a comparison.
 */
#include "app/SimpleMuseumTest.h"
#include "engine/files/Preferences.h"
#include "hidden-object/core/config/ConfApi.h"
#include "hidden-object/core/player/Api.h"
#include "hidden-object/economy/rewards/BoosterRewardOverlay.h"
#include "hidden-object/economy/rewards/EndOfDayReward.h"
#include "hidden-object/economy/rewards/TimeChallengeEndReward.h"
#include "hidden-object/economy/wheel/RewardWheel.h"
#include "hidden-object/economy/wheel/WheelRewardOverlay.h"
#include "hidden-object/presentation/museum-side/DailyWheel.h"
#include "hidden-object/presentation/museum-side/MuseumScreens.h"
#include "hidden-object/presentation/popups/PopUpManager.h"

namespace {

using namespace Engine;
using namespace HiddenObject;
using namespace std::chrono_literals;
using enum Vantorel::RenovationGame::CurrencyType;

class Prizes : public SimpleMuseumTest {
 protected:
  Prizes() {
    OpenStartPanelOfMuseumLevel(11);
    Metagame().ReturnToMetagame();
    player->WaitUntilLevelIsLeft();
  }

  static std::map<std::string, int> AmountsOwned() {
    std::map<std::string, int> held;
    for (const char* type : {"coins", "hint", "flashlight", "keys", "scanner", "energy"})
      held[type] = OwnedAmountOf({0, type});
    // Stored as 0 or 1, so winning unlimited energy counts as an increase only if it wasn't active
    // before.
    held["unlimitedEnergy"] = CurrencyOf(LivesOrEnergy).IsUnlimited();
    return held;
  }
  // Counts the kinds of goods that grew, not their quantities: 2 more hints and 50 more coins give
  // 2. Both maps have the same keys, so the lookup finds an entry for each.
  static int CountIncreasedAmounts(const std::map<std::string, int>& before) {
    return std::ranges::count_if(AmountsOwned(),
                                 [&](const auto& held) { return held.second > before.at(held.first); });
  }
  static PopUpManager& PopUps() { return *PopUpManager::Instance(); }
};

TEST_F(Prizes, TheWheelSpinsTwiceForAdvertisementsAndStopsAtThePrize) {
  std::vector<bool> unplayed;
  // The wheel reports on closing whether it was left without a spin. The first visit adds true and
  // the second false.
  const auto open = [&] { PopUps().ShowRewardWheel([&](bool without) { unplayed.push_back(without); }); };
  open();
  player->Wait(1);
  EXPECT_FALSE(Metagame().AudioSettings.MusicEnabled.Value());
  SaveScreenshot("wheel");
  // After a declined advertisement the wheel must not spin, and it can still be closed.
  ads->outcome = FakeAdServices::Outcome::Declined;
  player->Press("Spin");
  player->Press("RewardWheel/Close");
  player->WaitUntilHidden("RewardWheel");
  EXPECT_TRUE(Metagame().AudioSettings.MusicEnabled.Value());

  ads->outcome = FakeAdServices::Outcome::Granted;
  bool isMusicSaved = false;
  // Stores whether the music was on at the latest save. The comma makes the function return true,
  // whatever was stored.
  Metagame().SetFunctionToCommitSave(
      [&] { return isMusicSaved = Metagame().AudioSettings.MusicEnabled.Value(), true; });
  open();
  for (const char* button : {"Spin", "SpinAgain"}) {
    player->WaitFor(button);
    player->Wait(1);
    CurrencyOf(LivesOrEnergy).RemoveUnlimitedTime();  // otherwise the balance of energy wouldn't change
    const auto before = AmountsOwned();
    // The second tap and the back button come while the wheel is already busy. They must neither
    // start another advertisement nor close the wheel.
    player->Press(button);
    player->Tap(button);
    player->PressBack();
    player->WaitFor("WheelRewardOverlay");
    player->Frame();
    const Reward shown = player->WaitFor("WheelRewardOverlay/Prize/Item").Get<RewardPoolItem>()->reward;
    // The prize must already be in the balance while its overlay is still on the screen.
    EXPECT_EQ(AmountsOwned()[shown.type] - before.at(shown.type), shown.quantity) << shown.type;
    const auto& prizes = player->WaitFor("Disc").Get<WheelDisc>()->prizes;
    // The wheel stops with the prize at the top, which is the one with the greatest y on the
    // screen.
    const auto topmost =
        std::ranges::max(prizes, {}, [](auto& prize) { return prize->Self().ScreenPosition().y; });
    EXPECT_EQ(topmost->reward, shown);
    SaveScreenshot(std::string("wheel-prize-") + button);
    player->WaitUntilHidden("WheelRewardOverlay");
  }
  player->WaitUntilHidden("RewardWheel");
  player->Frame();
  EXPECT_EQ(unplayed, (std::vector{true, false}));
  EXPECT_TRUE(isMusicSaved);
  // One declined advertisement and two watched ones, as the fake counts both kinds. An extra one
  // from the repeated tap would make it four.
  EXPECT_EQ(ads->rewardedShown, 3);

  // While the wheel is open, the museum's music is off. If the program is killed then, the music must be
  // switched on again at the next start.
  DailyWheel::MuteMuseumMusic();
  isMusicSaved = false;
  // No frame passes before the check, so the routine has to switch the music on and save it in its
  // first step.
  World::Current().routines.Start(DailyWheel::OfferDailyPrizeWheel());
  EXPECT_TRUE(isMusicSaved);
}

TEST_F(Prizes, ABrokenWheelConfigurationDisablesOnlyTheWheel) {
  // The wheel is a number instead of an object, then has text as a value, then a bare number.
  for (const char* wheel : {"7", R"({"hint": "three"})", R"({"hint": 3})"}) {
    const auto document =
        ConfDocument::Parse(fmt::format(R"({{"meta": {{"branches": [{{"branch": "A", "ratio": 100}}]}},
                         "A": {{"wheel": {}, "numHints": {{"l0": 5}}}}}})",
                                        wheel));
    // The other settings of the same branch must survive the broken wheel.
    EXPECT_TRUE(document.branches_dic.at("A").contains("numHints"));
    ConfApi::Instance().selectedWheel = document.prizeWheels.at("A");
    // Without a stored day the offer is due again. Otherwise the routine could end because today's
    // wheel was already offered, and the test would prove nothing.
    Preferences::Delete(DailyWheel::DAY_KEY);
    EXPECT_FALSE(World::Current().routines.Start(DailyWheel::OfferDailyPrizeWheel()).IsRunning());
    EXPECT_TRUE(RemoveWarningsContaining("wheel"));
  }
}

TEST_F(Prizes, ADayEndsWithOnePrizeAndAChapterWithThree) {
  bool paused = false;
  Metagame().SetPauseMetagameTask([&](bool pause) { return paused = pause; });
  Metagame().CurrentChapter = {20, "Main Lobby"};
  for (const auto& [overlay, prizes] :
       {std::pair("EndOfDayRewardOverlay", 1), {"EndOfChapterRewardOverlay", 3}}) {
    CurrencyOf(LivesOrEnergy).RemoveUnlimitedTime();
    const auto before = AmountsOwned();
    // Must be set before the signal, which leads to one prize at the end of a day and three at the
    // end of a chapter.
    Metagame().IsEndOfChapter = prizes > 1;
    Metagame().SignalDayEnd();
    player->Wait(0.2);
    // The prizes are counted after 0.2 seconds, long before the overlay closes, so they have to be
    // granted at the start. Three prizes must be of three different kinds to be counted as three.
    EXPECT_EQ(CountIncreasedAmounts(before), prizes);
    player->Wait(2);
    SaveScreenshot(overlay);
    EXPECT_TRUE(paused);
    // The overlay holds the story with a pause and must release it by itself, as nobody presses a
    // button here.
    player->WaitUntil("the story to go on", [&] { return !paused; }, 20);
    EXPECT_FALSE(player->Find(overlay));
  }
}

TEST_F(Prizes, TheGameCanQuitWhileAPrizeIsShown) {
  Metagame().SetPauseMetagameTask([](bool) { return true; });
  Metagame().SignalDayEnd();
  player->WaitFor("EndOfDayRewardOverlay");
  // Quits with the overlay still open and its routine unfinished, which must not leave any report
  // behind.
  Quit();
  EXPECT_THAT(reports, testing::IsEmpty());
}

TEST_F(Prizes, PrizeScreensShowThePrizeAndCloseByThemselves) {
  // Reads the text while the overlay is open and then waits until it closes without a tap. The
  // extra frame gives its closing callback time to run.
  const auto expectShown = [this](const std::string& overlay, const std::string& part, const char* text) {
    player->Wait(0.5);
    EXPECT_EQ(TextOf(overlay + "/" + part), text);
    if (std::getenv("QUORVANE_PICTURES")) player->TakePicture(overlay);
    player->WaitUntilHidden(overlay);
    player->Frame();
  };
  int closed = 0;
  // Three hours are given beforehand to show that the reward adds to them: 3 h + 1 h = 4 h.
  // Rounding to hours hides the seconds that pass meanwhile.
  CurrencyOf(LivesOrEnergy).GiveUnlimitedTime(3 * 3600);
  PopUps().ShowTutorialEndReward([&] { ++closed; });
  expectShown("TutorialEndReward", "Prize/Item/Amount", "1 h");
  EXPECT_EQ(std::chrono::round<std::chrono::hours>(CurrencyOf(LivesOrEnergy).TimeUntilUnlimitedEnds()), 4h);

  auto& bought = Template::Load("hidden-object/rewards/booster")->Copy<BoosterRewardOverlay>(PopUps().Self());
  // The values are set right after copying, before a frame runs in which the overlay could show
  // them.
  bought.type = PowerUpType::XRAY;
  bought.amount = 5;
  bought.onComplete = [&] { ++closed; };
  expectShown("BoosterRewardOverlay", "Prize/Item/Amount", "5");

  Template::Load("hidden-object/rewards/challenge-end")->Copy(PopUps().Self());
  expectShown("TimeChallengeEndReward", "Row/Third/Amount", "2 levels");
  Metagame().OpenUiElement("CoinRewardOverlay", "250");
  expectShown("CoinRewardOverlay", "Prize/Item/Amount", "250");

  using enum AudioManager::VORU_WON_FEEDBACK;
  for (const auto& [type, line] : {std::pair(RewardType::kCoins, COINS),
                                   {RewardType::kEnergy, ENERGY},
                                   {RewardType::kUnlimitedEnergy, UNLIMITED_ENERGY},
                                   {RewardType::kFlashlight, FLASHLIGHT},
                                   {RewardType::kHint, HINTS}}) {
    auto& won = Template::Load("hidden-object/wheel/prize")->Copy<WheelRewardOverlay>(PopUps().Self());
    // The reward has to be in place before the next frame, after which the voice line that belongs
    // to its type must be the current clip.
    won.reward.reward = {1, type};
    player->Frame();
    AudioManager& audio = *AudioManager::Instance();
    EXPECT_EQ(audio.SourceOf(AudioManager::Group::Voru).clip,
              FindSound(AudioManager::kVoiceFolder + AudioManager::FileOf(line)))
        << type;
    // Removed by hand, so that the next type starts without waiting for this overlay to close.
    won.Self().Destroy();
  }

  PopUps().ShowFeatureUnlockInfo([&] { ++closed; }, static_cast<int>(UnlockFeatureType::Challenges));
  player->Press("Frame/Action");
  player->WaitUntilHidden("FeatureUnlockInfoPanel");
  // Three of the screens were given a callback: the tutorial reward, the booster and the unlocked
  // feature. A callback that ran twice would show up here as well.
  EXPECT_EQ(closed, 3);
}

}  // namespace
