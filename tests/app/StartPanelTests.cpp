/*
 * Uses the start panel as a player would: selects boosts, starts or leaves the level, and stops
 * the slot machine of the hard levels. OpenStartPanel counts levels from 0 while the ribbon counts
 * from 1, so level 11 is shown as "Level 12". The tests press widgets by their path and compare
 * the visible text with the state in Api, GameSO and HOGGame. `ads` decides how a rewarded
 * advertisement ends, so its outcome has to be set before the button is pressed. Some tests open
 * the same level twice, to see which choices outlive the panel.
 */
#include "app/PanelTest.h"
#include "engine/scene/Template.h"
#include "hidden-object/core/config/ConfApi.h"
#include "hidden-object/core/levels/AssetsManager.h"
#include "hidden-object/core/player/EnergyManager.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/level/HOGGame.h"
#include "hidden-object/level/rules/PlayModeSlotMachine.h"
#include "hidden-object/level/spare/PlayModeSelectorButton.h"

namespace {

using namespace Engine;
using namespace HiddenObject;
using metagame::Api;
using StartPanel = PanelTest;

int MaxBoosts() {
  return Api::GetBoosterCount(PowerUpType::MAXBONUS);
}

TEST_F(StartPanel, BoostsAreKeptWhenGoingHomeAndSpentWhenPlaying) {
  OpenStartPanel(11);
  const int boosts = MaxBoosts(), energy = Api::GetEnergy();
  EXPECT_EQ(TextOf("Ribbon/Title"), "Level 12");
  SaveScreenshot("start");
  player->Press("MaxBonus");
  // The label already counts the selected boost as gone, but after going home the full number has
  // to be there again.
  EXPECT_EQ(TextOf("MaxBonus/Count/Label"), std::to_string(boosts - 1));
  ads->outcome = FakeAdServices::Outcome::Declined;
  player->Press("DoubleRewards");
  EXPECT_FALSE(Shared<GameSO>().doubleRewardsActive());
  ads->outcome = FakeAdServices::Outcome::Granted;
  player->Press("DoubleRewards");
  player->WaitFor("DoubleRewards/Full");
  SaveScreenshot("start-boosted");
  player->Press("Panel/Home");
  player->WaitUntilLevelIsLeft();

  OpenStartPanel(11);
  EXPECT_EQ(MaxBoosts(), boosts);
  // The advertisement has been watched, so its reward is kept when the player leaves, unlike the
  // selection of the other boost.
  EXPECT_TRUE(Shared<GameSO>().doubleRewardsActive());
  // Each press toggles the boost, so three of them leave it on, and only one may be spent.
  for (int i = 0; i < 3; ++i) player->Press("MaxBonus");
  player->Press("Panel/Play");
  // A second tap while the panel closes must not charge again: the total is 5 energy and one
  // boost.
  player->Tap("Panel/Play");
  player->WaitUntilHidden("PlayModePanel");
  EXPECT_TRUE(Shared<GameSO>().maxBonusActive());
  EXPECT_EQ(MaxBoosts(), boosts - 1);
  EXPECT_EQ(Api::GetEnergy(), energy - 5);
}

TEST_F(StartPanel, BoostsAreLockedAtFirstAndFreeInTheirTutorials) {
  OpenStartPanel(0);
  // These are levels 5 and 6 when counted from 0, the two that are opened below for the tutorials.
  EXPECT_EQ(TextOf("MaxBonus/Lock/Level") + ", " + TextOf("DoubleRewards/Lock/Level"), "Level 6, Level 7");
  SaveScreenshot("start-first");
  player->Press("MaxBonus");
  SaveScreenshot("start-locked");
  player->Press("DoubleRewards");
  EXPECT_FALSE(Shared<GameSO>().maxBonusActive() || Shared<GameSO>().doubleRewardsActive());
  player->Press("Panel/Home");
  player->WaitUntilLevelIsLeft();

  OpenStartPanel(5);
  const int boosts = MaxBoosts();
  // In the tutorial the second press doesn't switch the boost off again, as it would on a later
  // level. The number owned stays the same, because this boost is free.
  for (int i = 0; i < 2; ++i) player->Press("MaxBonus");
  SaveScreenshot("start-free");
  player->StartLevel();
  EXPECT_TRUE(Shared<GameSO>().maxBonusActive());
  EXPECT_EQ(MaxBoosts(), boosts);

  OpenStartPanel(6);
  player->Press("DoubleRewards");
  EXPECT_TRUE(Shared<GameSO>().doubleRewardsActive());
  EXPECT_EQ(ads->rewardedShown, 0);
}

TEST_F(StartPanel, WithoutEnergyPlayOpensTheStores) {
  OpenStartPanel(1);
  // One less than the 5 that a level costs.
  Api::SetEnergy(4);
  // Play opens the energy store and the XL offer opens the coin store above it, so the coin store
  // is closed first.
  PressAll({"Panel/Play", "XL/Buy", "CoinStore/Panel/Close", "EnergyStore/Panel/Close"});
  EXPECT_TRUE(player->Find("Play/Cost"));
  EnergyManager::Instance().turnOnUnlimitedEnergy(1, false);
  player->Wait(2);
  SaveScreenshot("start-unlimited");
  // While energy is unlimited, the button shows no cost, and play begins although the balance is
  // below 5.
  EXPECT_FALSE(player->Find("Play/Cost") || player->Find("Play/Bolt"));
  player->Press("Panel/Play");
  player->WaitUntilHidden("PlayModePanel");
}

TEST_F(StartPanel, OpensTheStoreOfWhateverIsMissing) {
  OpenStartPanel(11);
  Api::SetEnergy(4);
  Api::SaveBoosterCount(PowerUpType::MAXBONUS, 0);
  player->Wait(0.1);
  EXPECT_EQ(TextOf("MaxBonus/Count/Label"), "+");
  // Without an advertisement to show, the button for double rewards can only answer with an alert,
  // while the other two open a store.
  ads->outcome = FakeAdServices::Outcome::NotReady;
  for (const auto& [button, window] : {std::pair{"Panel/Play", "EnergyStore/Panel"},
                                       {"MaxBonus", "BoosterStore/Panel"},
                                       {"DoubleRewards", "AlertPanel/Frame"}}) {
    player->Press(button);
    player->Press(fmt::format("{}/Close", window));
    player->WaitUntilHidden(window);
  }
  // Opening and closing the windows must neither change the energy nor activate the boost that was
  // asked for.
  EXPECT_EQ(Api::GetEnergy(), 4);
  EXPECT_FALSE(Shared<GameSO>().maxBonusActive() || Shared<GameSO>().doubleRewardsActive());
}

TEST_F(StartPanel, TheSlotMachineSelectsThePlayModeOfAHardLevel) {
  for (const int level : {10, 15, 20, 25}) {
    OpenStartPanel(level);
    SaveScreenshot("slot-machine");
    EXPECT_EQ(TextOf("Reel/Instructions"), "Tap Start to begin");
    player->Press("Reel/Toggle");
    EXPECT_EQ(TextOf("Reel/Instructions"), "Tap Stop to select");
    // Stops the reel after a different time on each level, from 0.1 seconds on level 10 to 1.6
    // seconds on level 25.
    player->Wait(0.1 * (level - 9));
    player->Press("Reel/Toggle");
    const std::string picked = TextOf("Selected/Name");
    SaveScreenshot("slot-machine-stopped");
    EXPECT_FALSE(player->Find("Panel/Play")) << "the button would discard the result of the slot machine";
    player->Press("Result/Accept");
    const PlayMode mode = HOGGame::Instance()->origPlayMode();
    EXPECT_EQ(DisplayName(mode), picked);
    EXPECT_THAT(Consts::DifficultPlayModes, testing::Contains(mode));
    EXPECT_EQ(TextOf("Plaque/Description"), DescriptionOf(mode).subtitle);
  }
  // Goes on with level 25, the last one of the loop, and the mode accepted there.
  player->Press("Panel/Play");
  player->WaitFor("PlayModeIntro");
  player->Wait(0.5);
  EXPECT_EQ(TextOf("PlayModeIntro/Frame/Ribbon/Title"),
            DescriptionOf(HOGGame::Instance()->origPlayMode()).title);
  SaveScreenshot("mode-intro");
  player->Press("PlayModeIntro/Frame/Go");
  player->WaitUntil("play to begin", [] { return Shared<GameSO>().playingIsEnabled(); });
}

TEST_F(StartPanel, TheSlotMachineSpinsOnceForFree) {
  OpenStartPanel(10);
  player->Press("Reel/Toggle");
  // The reel is still turning when the panel is opened again. The free spin counts as used, and
  // the result is the normal mode.
  OpenStartPanel(10);
  EXPECT_EQ(TextOf("Selected/Name"), "Normal") << "the slot machine wasn't stopped";
  player->Press("Result/Accept");
  EXPECT_EQ(HOGGame::Instance()->origPlayMode(), PlayMode::NORMAL);

  OpenStartPanel(10);
  ads->outcome = FakeAdServices::Outcome::Declined;
  player->Press("Reel/ReRoll");
  player->Wait(0.2);
  // A declined advertisement leaves the earlier result in place, whereas a granted one sets the
  // reel turning, and its button then says "Stop".
  EXPECT_TRUE(player->Find("Result/Accept"));
  ads->outcome = FakeAdServices::Outcome::Granted;
  player->Press("Reel/ReRoll");
  player->Wait(0.4);
  EXPECT_EQ(TextOf("Reel/Toggle/Label"), "Stop");
  player->Press("Reel/Toggle");
  const std::string picked = TextOf("Selected/Name");

  // This time the reel was stopped before the panel was opened again, so the picked mode is kept.
  OpenStartPanel(10);
  EXPECT_EQ(TextOf("Selected/Name"), picked);
  // Declines the picked mode, so the level has to be played in the normal one.
  player->Press("Result/PlayWithout");
  player->WaitForPhase(HOGGame::Phase::Playing);
  EXPECT_EQ(HOGGame::Instance()->origPlayMode(), PlayMode::NORMAL);
}

TEST_F(StartPanel, TheStarsAndTheModeButtonShowTheLevelsState) {
  OpenStartPanel(11);
  ConfApi::Instance().Set(Conf::pointsToReachNextLevel, 900);
  // Half of the 900 points. The percentages below are those of three equal shares of 300: the
  // first is full, the second has 150 of 300, and the third is empty.
  Shared<GameSO>().SetPointsOfEarlierAttempts(450);
  RectNode& panel = player->WaitFor("PlayModePanel");
  Template::Load("hidden-object/level/panels/three-stars")->Copy(panel);
  Template::Load("hidden-object/level/panels/mode-button")->Copy<PlayModeSelectorButton>(panel).playMode =
      PlayMode::SHADOW;
  // The copied button carries its own mode, and pressing it has to make that the mode of the
  // level.
  player->Press("ModeButton");
  EXPECT_EQ(TextOf("Star1/Percent") + TextOf("Star2/Percent") + TextOf("Star3/Percent"), "100%50%0%");
  EXPECT_EQ(TextOf("ModeButton/Points"), "1.5x Points");
  EXPECT_EQ(Shared<GameSO>().playMode(), PlayMode::SHADOW);
}

}  // namespace
