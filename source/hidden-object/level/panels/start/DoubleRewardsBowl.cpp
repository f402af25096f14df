/*
 * Fills the bowl on the start panel and doubles the rewards, either from a saved preference when
 * the panel opens or when the player earns it here. Both routes meet in ActivateDoubleRewards(),
 * which changes the game state and the look, while OnRewardGranted() also writes the preference.
 * UseUpDoubleRewards() clears that preference again if the bowl was earned on this panel.
 */
#include "hidden-object/level/panels/start/DoubleRewardsBowl.h"

#include "engine/canvas/CanvasMotions.h"
#include "engine/files/Preferences.h"
#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/levels/AssetsManager.h"
#include "hidden-object/economy/ads/RewardedOffer.h"
#include "hidden-object/level/rules/LevelOutcome.h"
#include "hidden-object/level/tutorials/Tutorial.h"

namespace HiddenObject {
namespace {

using namespace Engine;

int UnlockLevel() {
  return Vantorel::RenovationGame::RenovationGameApi::Timeline().watchAdTutorial;
}

// Only the main track has a lock. With an unlock level of 6, level 5 is locked and level 6 is
// free.
bool IsLocked() {
  const PlayContext context = PlayContext::Current();
  return context.IsOnMainLevelTrack() && context.Level() < UnlockLevel();
}

bool IsFree() {
  return PlayContext::Current().IsMainTrackLevel(UnlockLevel());
}

}  // namespace

void DoubleRewardsBowl::OnStart() {
  const bool isTutorialLevel =
      PlayContext::Current().IsOnMainLevelTrack() && tutorialState.tutLevel == TutLevel::WATCH_AD;
  // On the tutorial level a saved bowl is ignored, so the player can still fill it there.
  if (Preferences::GetInt(DoubleRewardSaved) == 1 && !isTutorialLevel) return ActivateDoubleRewards();
  if (IsLocked()) lock->Show(UnlockLevel());
  watchBtn->SetActive(!IsLocked() && !IsFree());
  freeTxt->SetActive(IsFree());
}

void DoubleRewardsBowl::watchAd() {
  if (gameState.doubleRewardsActive()) return;
  if (IsLocked()) return BoosterTooltip::Toggle(tooltip_, PowerUpType::WATCH_AD, Self());
  if (AssetsManager::Instance().onPC || IsFree()) return OnRewardGranted();
  RewardedOffer{.location = "Start_Game_Panel",
                .requestLocation = "Start_game_panel",
                .onGranted = Guarded(*this, [this] { OnRewardGranted(); })}
      .ShowIfReady();
}

void DoubleRewardsBowl::UseUpDoubleRewards() {
  if (wasEarnedHere_) Preferences::SetInt(DoubleRewardSaved, 0);
}

void DoubleRewardsBowl::OnRewardGranted() {
  // Must be read before the next line overwrites the preference. If a bowl was already saved, this
  // is false and UseUpDoubleRewards() leaves that bowl alone.
  wasEarnedHere_ = Preferences::GetInt(DoubleRewardSaved) != 1;
  Preferences::SetInt(DoubleRewardSaved, 1);
  Preferences::SaveNow();

  ActivateDoubleRewards();
  PunchScale(*bowlFullStatus, 0.25f, 0.7, 6, 0.3f);
  audio->playReward(AudioManager::REWARD::WATCH_AD_ON);
  Tutorial::Instance().WatchAdMaxBonus(Self(), *maxBonusButtonForTutorial);
}

void DoubleRewardsBowl::ActivateDoubleRewards() {
  gameState.DoubleRewards();
  watchBtn->SetActive(false);
  freeTxt->SetActive(false);
  bowlEmptyStatus->SetActive(false);
  bowlFullStatus->SetActive(true);
}

}  // namespace HiddenObject
