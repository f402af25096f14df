#include <SDL.h>

#include "app/LevelTest.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "hidden-object/core/config/ConfApi.h"
#include "hidden-object/core/levels/AssetsManager.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/level/ambience/SFXRenderer.h"
#include "hidden-object/level/hud/BonusBar.h"
#include "hidden-object/level/scene/SceneView.h"
#include "hidden-object/level/spare/ScoreDisplayOLD.h"
#include "hidden-object/presentation/popups/PopUpManager.h"
#include "hidden-object/presentation/sound/AudioManager.h"
#include "hidden-object/presentation/sound/MusicPlayer.h"

using namespace Engine;
using namespace HiddenObject;

namespace {

class LevelHudTest : public LevelTest {
 protected:
  std::string Says(const std::string& name) { return driver->WaitFor(name).Get<Text>()->text; }
  void MissUntilItCosts() {
    for (int miss = 0; miss <= ConfApi::Instance().Get(Conf::timePenaltyClickTreshold); ++miss) {
      driver->TapAt(NthPointWithoutItem(miss));
    }
  }
};

TEST_F(LevelHudTest, ShowsFindsBonusAndPenalties) {
  Play();
  for (int i = 0; i < 3; ++i) driver->FindObject();
  driver->Wait(0.7);
  driver->TakePicture("hud-finds");
  EXPECT_EQ(Says("FoundCounter/Count"), fmt::format("3/{}", Shared<TotalAndFoundSO>().total));
  EXPECT_EQ(Says("Multiplier"), "3x");
  driver->Wait(ConfApi::Instance().Get(Conf::multiplierBonusDuration));
  EXPECT_EQ(Says("Multiplier"), "2x");
  EXPECT_FALSE(driver->Find("ScoreFlyUp"));

  Shared<GameSO>().SetElapsedSeconds(70);
  MissUntilItCosts();
  EXPECT_EQ(Says("TimeFlyUp/Penalty"), "+5");
  driver->Wait(0.6);
  driver->TakePicture("hud-penalty");
  driver->Wait(0.4);
  EXPECT_THAT(Says("Clock/Time"), testing::AnyOf("01:15", "01:16"));
}

TEST_F(LevelHudTest, TheOldScoreIsStoredAtOnceAndCountedUpLater) {
  Play();
  auto& display = Template::FromText(R"({ "name": "Old", "rect": {}, "components": [
      { "type": "ScoreDisplayOLD", "scoreTxt": "", "coinGFX": "" }, { "type": "Text" }, { "type": "Shine" } ] })",
                                     "test")
                      ->Copy<ScoreDisplayOLD>(*Level().topLevel);
  display.setNewScore(100);
  driver->Wait(0.1);
  display.setScore(25);
  driver->Wait(1.7);
  EXPECT_EQ(display.score(), 125);
  EXPECT_EQ(Says("Old"), "100");
  driver->Wait(1.5);
  EXPECT_EQ(Says("Old"), "125");
}

TEST_F(LevelHudTest, ShowsBothBoosts) {
  OpenStartPanel();
  Shared<GameSO>().SetMaxBonusActive(true);
  Shared<GameSO>().DoubleRewards();
  driver->StartLevel();
  driver->FindObject();
  driver->Wait(1);
  driver->TakePicture("hud-boosted");
  EXPECT_EQ(Says("Multiplier"), "20x");
  EXPECT_EQ(Says("Bar/Boost"), "Max Reward Boost!");
  EXPECT_EQ(Says("ScoreFlyUp/Boost"), "MAX BOOST!");
  EXPECT_EQ(Shared<GameSO>().gameScore(), 20 * Level().scoreIncrement());
}

TEST_F(LevelHudTest, TheNoTimerRewardSparesPenaltiesAndTheTimeOutFromTheMomentItIsBought) {
  Play(PlayMode::RACE);
  Shared<GameSO>().SetElapsedSeconds(119);
  PlayerRecord::Instance().Change([](UserDataVO& record) { record.RemoveTimerEndLevel = kPlainLevel; });
  driver->Wait(0.1);
  MissUntilItCosts();
  EXPECT_FALSE(driver->Find("TimeFlyUp"));
  driver->Wait(3);
  EXPECT_FALSE(Level().isTimeOut());
  EXPECT_THAT(Shared<GameSO>().seconds(), testing::AnyOf(122, 123));
}

TEST_F(LevelHudTest, TheFirstLevelHasNoClockNorBonusAndLocksOutLongerEachTime) {
  Play(PlayMode::NORMAL, 0);
  EXPECT_TRUE(driver->Find("Clock/Infinity"));
  driver->FindObject();
  driver->FindObject();
  const int found = CountFoundObjects();
  EXPECT_EQ(Says("Multiplier"), "1x");
  driver->Tap("BonusBar");
  driver->Wait(0.8);
  EXPECT_THAT(Says("BoosterTooltip/Label"), testing::StartsWith("Bonus bar is activated after level"));
  driver->TakePicture("hud-first-level");

  for (double seconds : {5, 10, 20, 20}) {
    PopUpManager::Instance()->ShowSpamClickingOverlay();
    driver->Wait(seconds - 1);
    if (seconds == 5) driver->TakePicture("hud-lock-out");
    driver->TapAt(Level().ItemsToFind().front()->HitRect().Centre());
    driver->Wait(1.3);
    EXPECT_TRUE(Shared<GameSO>().showingPopUp);
    driver->Wait(0.6);
    EXPECT_FALSE(Shared<GameSO>().showingPopUp);
  }
  EXPECT_EQ(CountFoundObjects(), found);
  EXPECT_EQ(Shared<GameSO>().seconds(), 0);
}

TEST_F(LevelHudTest, TheSettingsHoldTheLevelSwitchTheSoundAndLeadHome) {
  Play();
  driver->FindObject();
  driver->FindObject();
  driver->Tap("Header/Settings");
  const int seconds = Shared<GameSO>().seconds();
  driver->Wait(8);
  driver->Tap("SettingsPanel/Frame/Music");
  driver->Wait(0.3);
  driver->TakePicture("hud-settings");
  driver->Tap("SettingsPanel/Frame/Sound");
  EXPECT_FALSE(MusicPlayer::Instance()->musicOn);
  EXPECT_EQ(AudioManager::Instance()->sfxVolume, 0);
  EXPECT_EQ(Shared<GameSO>().seconds(), seconds);
  EXPECT_EQ(Level().bonusBar->multiplier(), 2);
  EXPECT_TRUE(SDL_IsScreenSaverEnabled());
  driver->Tap("Resume");
  driver->WaitUntil("the level to go on", [] { return !Shared<GameSO>().IsLevelPaused(); }, 1.5);
  EXPECT_FALSE(SDL_IsScreenSaverEnabled());

  driver->PressBack();
  driver->Wait(1);
  EXPECT_TRUE(driver->Find("Sound/Off"));
  driver->Tap("SettingsPanel/Frame/Home");
  driver->Wait(1);
  driver->TakePicture("hud-confirm-quit");
  driver->PressBack();
  driver->WaitUntilHidden("ConfirmPanel");
  // The back key closed only the question, not the settings below it.
  driver->Tap("SettingsPanel/Frame/Home");
  driver->Wait(1);
  driver->Tap("OK");
  driver->WaitUntil("the level to be left", [] { return !HOGGame::Instance(); });
  EXPECT_FALSE(Shared<GameSO>().IsLevelPaused());
}

TEST_F(LevelHudTest, ACoinCountsOnceAndTheLastOneBeatsTheClock) {
  Play(PlayMode::HUNT);
  driver->TakePicture("hunt");
  const Vec2 first = Level().ItemsToFind().front()->HitRect().Centre();
  driver->TapAt(first);
  driver->TapAt(first);
  driver->FindObject();
  driver->Wait(0.45);
  driver->TakePicture("hunt-found");
  EXPECT_EQ(CountFoundObjects(), 2);
  EXPECT_EQ(Shared<GameSO>().gameScore(), (1 + 2) * Level().scoreIncrement());
  driver->FindAllObjects();
  Level().onTimeOut();
  driver->WaitForPhase(Phase::Ended, 1);
}

TEST_F(LevelHudTest, EveryAmbienceShowsSomethingAndFlipsWithTheScene) {
  using Effect = sfx::SFXRenderer::SFX_TYPE_STR;
  Play();
  sfx::SFXRenderer& renderer = Level().getSFXRenderer();
  for (int i = 0; i <= static_cast<int>(Effect::Butterflies); ++i) {
    const auto effect = static_cast<Effect>(i);
    renderer.TestSFX(effect, sfx::SFXRenderer::SFX_OPTION_STR::None, false);
    driver->Wait(effect == Effect::Rays ? 2.5 : 0.1);
    driver->TakePicture("ambience-" + EnumText(effect));
    ASSERT_EQ(renderer.Self().Children().size(), 1u);
    if (const auto* particles = renderer.Self().GetInChildren<Particles>()) {
      EXPECT_GT(particles->Count(), 0) << EnumText(effect);
    } else {
      EXPECT_TRUE(driver->Find("Rays/Top Left"));
      EXPECT_EQ(AssetsManager::Instance().currentLevelConfigVo.sfxOption, "Top Left");
    }
  }
  Level().scene->flipScene(Flip::VERTICAL);
  EXPECT_EQ(driver->WaitFor("Butterflies").Scale(), Vec2(1, -1));
}

TEST_F(LevelHudTest, FogThinsOutWhileFramesAreSlow) {
  Play();
  sfx::SFXRenderer& renderer = Level().getSFXRenderer();
  for (const auto& [frameRate, rate] : {std::pair{36, 8}, {30, 4}}) {
    renderer.TestSFX(sfx::SFXRenderer::SFX_TYPE_STR::Fog, sfx::SFXRenderer::SFX_OPTION_STR::Full, false);
    for (int frame = 0; frame < 12 * frameRate; ++frame) {
      World::Current().Step(1. / frameRate);
      World::Current().FinishFrame();
    }
    EXPECT_EQ(renderer.Self().GetInChildren<Particles>()->rate, rate);
  }
}

}  // namespace
