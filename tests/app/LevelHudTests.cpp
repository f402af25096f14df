/*
 * Checks what the level shows around the scene while it is played: counter, bonus multiplier,
 * clock, penalties, boosts, settings, overlays and ambient effects. The tests drive the level
 * through the player helper or change the shared GameSO directly, let game time pass, and compare
 * the texts on the screen with the state behind them. Many waits are chosen to fall just before or
 * just after a moment at which something changes, so they have to be adjusted together with the
 * durations in the game.
 */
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
  void MissUntilPenalty() {
    // The loop runs one tap beyond the threshold; with a threshold of 3 that is four taps. Each
    // goes to another empty place.
    for (int miss = 0; miss <= ConfApi::Instance().Get(Conf::timePenaltyClickTreshold); ++miss) {
      player->TapAt(NthPointWithoutItem(miss));
    }
  }
};

TEST_F(LevelHudTest, ShowsFoundObjectsTheBonusAndPenalties) {
  Play();
  for (int i = 0; i < 3; ++i) player->FindOneObject();
  player->Wait(0.7);
  player->TakePicture("hud-finds");
  EXPECT_EQ(TextOf("FoundCounter/Count"), fmt::format("3/{}", Shared<TotalAndFoundSO>().total));
  EXPECT_EQ(TextOf("Multiplier"), "3x");
  // The bonus falls step by step. One duration without a find takes it from 3x to 2x and not
  // straight back to 1x.
  player->Wait(ConfApi::Instance().Get(Conf::multiplierBonusDuration));
  EXPECT_EQ(TextOf("Multiplier"), "2x");
  EXPECT_FALSE(player->Find("ScoreFlyUp"));

  Shared<GameSO>().SetElapsedSeconds(70);
  MissUntilPenalty();
  EXPECT_EQ(TextOf("TimeFlyUp/Penalty"), "+5");
  player->Wait(0.6);
  player->TakePicture("hud-penalty");
  player->Wait(0.4);
  // 70 seconds and a penalty of 5 make 01:15. The second spent waiting since then may already have
  // moved the clock on to 01:16.
  EXPECT_THAT(TextOf("Clock/Time"), testing::AnyOf("01:15", "01:16"));
}

TEST_F(LevelHudTest, TheOldScoreDisplayCountsUpWithADelay) {
  Play();
  auto& display = Template::FromText(R"({ "name": "Old", "rect": {}, "components": [
      { "type": "ScoreDisplayOLD", "scoreTxt": "", "coinGFX": "" }, { "type": "Text" }, { "type": "Shine" } ] })",
                                     "test")
                      ->Copy<ScoreDisplayOLD>(*Level().topLevel);
  display.setNewScore(100);
  player->Wait(0.1);
  // This adds to the score instead of replacing it. score() is 125 at once, while the text still
  // shows 100 after 1.8 seconds and reaches 125 by 3.3 seconds.
  display.setScore(25);
  player->Wait(1.7);
  EXPECT_EQ(display.score(), 125);
  EXPECT_EQ(TextOf("Old"), "100");
  player->Wait(1.5);
  EXPECT_EQ(TextOf("Old"), "125");
}

TEST_F(LevelHudTest, ShowsBothBoosts) {
  OpenStartPanel();
  // Both boosts are switched on before the level starts, so that the very first find already has
  // them.
  Shared<GameSO>().SetMaxBonusBoosterActive(true);
  Shared<GameSO>().DoubleRewards();
  player->StartLevel();
  player->FindOneObject();
  player->Wait(1);
  player->TakePicture("hud-boosted");
  EXPECT_EQ(TextOf("Multiplier"), "20x");
  EXPECT_EQ(TextOf("Bar/Boost"), "Max Reward Boost!");
  EXPECT_EQ(TextOf("ScoreFlyUp/Boost"), "MAX BOOST!");
  // The multiplier on the screen is also the one that counts: a single find is worth 20
  // increments.
  EXPECT_EQ(Shared<GameSO>().gameScore(), 20 * Level().scoreIncrement());
}

TEST_F(LevelHudTest, TheNoTimerRewardPreventsPenaltiesAndTimeOutsAtOnce) {
  Play(PlayMode::RACE);
  // The clock is put shortly before the end of the race, so that a time-out would fall into the 3
  // seconds waited below.
  Shared<GameSO>().SetElapsedSeconds(119);
  // The record is changed in the middle of the level, and the level being played is the last one
  // the reward covers. The reward has to work without a reload.
  PlayerRecord::Instance().Change([](UserDataVO& record) { record.RemoveTimerEndLevel = kPlainLevel; });
  player->Wait(0.1);
  MissUntilPenalty();
  EXPECT_FALSE(player->Find("TimeFlyUp"));
  player->Wait(3);
  EXPECT_FALSE(Level().isTimeOut());
  // 119 seconds and a little over 3 of waiting give 122 or 123. A penalty of 5 would show as 127
  // or more.
  EXPECT_THAT(Shared<GameSO>().seconds(), testing::AnyOf(122, 123));
}

TEST_F(LevelHudTest, RepeatedSpamClickingOverlaysBlockForLonger) {
  Play(PlayMode::NORMAL, 0);
  EXPECT_TRUE(player->Find("Clock/Infinity"));
  player->FindOneObject();
  player->FindOneObject();
  const int found = CountFoundObjects();
  // Two finds would give 2x elsewhere, but the bonus bar is not active in the first level.
  EXPECT_EQ(TextOf("Multiplier"), "1x");
  player->Tap("BonusBar");
  player->Wait(0.8);
  EXPECT_THAT(TextOf("BoosterTooltip/Label"), testing::StartsWith("Bonus bar is activated after level"));
  player->TakePicture("hud-first-level");

  // Each overlay blocks for longer than the one before, up to 20 seconds, where it stays. With 5
  // seconds, the tap comes after 4, the overlay is still there at 5.3 and gone at 5.9.
  for (double seconds : {5, 10, 20, 20}) {
    PopUpManager::Instance()->ShowSpamClickingOverlay();
    player->Wait(seconds - 1);
    if (seconds == 5) player->TakePicture("hud-lock-out");
    player->TapAt(Level().ItemsToFind().front()->HitRect().Centre());
    player->Wait(1.3);
    EXPECT_TRUE(Shared<GameSO>().showingPopUp);
    player->Wait(0.6);
    EXPECT_FALSE(Shared<GameSO>().showingPopUp);
  }
  // The taps on items under the overlays had no effect.
  EXPECT_EQ(CountFoundObjects(), found);
  EXPECT_EQ(Shared<GameSO>().seconds(), 0);
}

TEST_F(LevelHudTest, TheSettingsPauseTheLevel) {
  Play();
  player->FindOneObject();
  player->FindOneObject();
  player->Tap("Header/Settings");
  const int seconds = Shared<GameSO>().seconds();
  // Eight seconds would move the clock and lower the multiplier of the two finds if the level were
  // not paused. Both are compared below.
  player->Wait(8);
  player->Tap("SettingsPanel/Frame/Music");
  player->Wait(0.3);
  player->TakePicture("hud-settings");
  player->Tap("SettingsPanel/Frame/Sound");
  EXPECT_FALSE(MusicPlayer::Instance()->musicOn);
  EXPECT_EQ(AudioManager::Instance()->sfxVolume, 0);
  EXPECT_EQ(Shared<GameSO>().seconds(), seconds);
  EXPECT_EQ(Level().bonusBar->multiplier(), 2);
  // The screen is kept awake only while the level is being played, so the screen saver is allowed
  // in the pause and forbidden again after it.
  EXPECT_TRUE(SDL_IsScreenSaverEnabled());
  player->Tap("Resume");
  player->WaitUntil("the level to go on", [] { return !Shared<GameSO>().IsLevelPaused(); }, 1.5);
  EXPECT_FALSE(SDL_IsScreenSaverEnabled());

  player->PressBack();
  player->Wait(1);
  // The settings were closed in between, so the sound must have stayed off for this mark to show
  // again.
  EXPECT_TRUE(player->Find("Sound/Off"));
  player->Tap("SettingsPanel/Frame/Home");
  player->Wait(1);
  player->TakePicture("hud-confirm-quit");
  player->PressBack();
  player->WaitUntilHidden("ConfirmPanel");
  // The back key closed only the question, not the settings below it.
  player->Tap("SettingsPanel/Frame/Home");
  player->Wait(1);
  player->Tap("OK");
  player->WaitUntil("the level to be left", [] { return !HOGGame::Instance(); });
  // GameSO is shared and outlives the level. A pause left behind would stop the next level.
  EXPECT_FALSE(Shared<GameSO>().IsLevelPaused());
}

TEST_F(LevelHudTest, FindingTheLastCoinPreventsATimeOut) {
  Play(PlayMode::HUNT);
  player->TakePicture("hunt");
  const Vec2 first = Level().ItemsToFind().front()->HitRect().Centre();
  player->TapAt(first);
  // The second tap hits the place of a coin already found and must not count: the total below is
  // 2, this coin and the one found next.
  player->TapAt(first);
  player->FindOneObject();
  player->Wait(0.45);
  player->TakePicture("hunt-found");
  EXPECT_EQ(CountFoundObjects(), 2);
  // The first find counts once and the second twice, as the multiplier grows with each find.
  EXPECT_EQ(Shared<GameSO>().gameScore(), (1 + 2) * Level().scoreIncrement());
  player->FindAllObjects();
  // The time runs out after the last coin is found, but before the level has ended. The level must
  // still end as completed.
  Level().onTimeOut();
  player->WaitForPhase(Phase::Ended, 1);
}

TEST_F(LevelHudTest, EveryAmbientEffectIsVisibleAndFlipsWithTheScene) {
  using Effect = sfx::SFXRenderer::SFX_TYPE_STR;
  Play();
  sfx::SFXRenderer& renderer = Level().getSFXRenderer();
  for (int i = 0; i <= static_cast<int>(Effect::Butterflies); ++i) {
    const auto effect = static_cast<Effect>(i);
    renderer.TestSFX(effect, sfx::SFXRenderer::SFX_OPTION_STR::None, false);
    // The rays are a picture and not particles; they get 2.5 seconds before the screenshot, the
    // other effects 0.1.
    player->Wait(effect == Effect::Rays ? 2.5 : 0.1);
    player->TakePicture("ambience-" + EnumText(effect));
    // Starting an effect must remove the one before it, or the children would add up with every
    // round.
    ASSERT_EQ(renderer.Self().Children().size(), 1u);
    if (const auto* particles = renderer.Self().GetInChildren<Particles>()) {
      EXPECT_GT(particles->Count(), 0) << EnumText(effect);
    } else {
      EXPECT_TRUE(player->Find("Rays/Top Left"));
      // Asked for without an option, the rays settle on "Top Left" and enter it in the level's
      // configuration.
      EXPECT_EQ(AssetsManager::Instance().currentLevelConfigVo.sfxOption, "Top Left");
    }
  }
  Level().scene->flipScene(Flip::VERTICAL);
  // Butterflies was the last effect of the loop and is still running. A vertical flip of the scene
  // negates its height only.
  EXPECT_EQ(player->WaitFor("Butterflies").Scale(), Vec2(1, -1));
}

TEST_F(LevelHudTest, FogThinsOutWhileFramesAreSlow) {
  Play();
  sfx::SFXRenderer& renderer = Level().getSFXRenderer();
  for (const auto& [frameRate, rate] : {std::pair{36, 8}, {30, 4}}) {
    renderer.TestSFX(sfx::SFXRenderer::SFX_TYPE_STR::Fog, sfx::SFXRenderer::SFX_OPTION_STR::Full, false);
    // The world is stepped by hand, because the length of a frame is what matters here. Both
    // rounds cover 12 seconds of game time: 432 frames at 36 a second, 360 at 30. Fog is started
    // anew each time, so the lower rate of one round is not carried into the next.
    for (int frame = 0; frame < 12 * frameRate; ++frame) {
      World::Current().Step(1. / frameRate);
      World::Current().FinishFrame();
    }
    EXPECT_EQ(renderer.Self().GetInChildren<Particles>()->rate, rate);
  }
}

}  // namespace
