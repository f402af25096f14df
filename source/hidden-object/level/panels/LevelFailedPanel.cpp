/*
 * Shows how much of the lost level was found and offers another try for an advertisement. A
 * granted reward locks the panel, reports the watched ad at once, and restarts the level a second
 * later, after the closing animation.
 */
#include "hidden-object/level/panels/LevelFailedPanel.h"

#include "hidden-object/core/levels/AssetsManager.h"
#include "hidden-object/economy/ads/RewardedOffer.h"
#include "hidden-object/level/rules/PlayContext.h"
#include "hidden-object/presentation/host/AvatarControler.h"

namespace HiddenObject {

using Engine::Shared;

void LevelFailedPanel::OnStart() {
  ModalPanel::OnStart();
  star->init(search.FractionOfItemsFound(), true, {}, PlayContext::Current().IsTimeChallenge(), false);
  watchBtn->Activate();
}

void LevelFailedPanel::animateStarProgress() {
  // With nothing found there is no progress to animate.
  if (search.found > 0) star->showProgress(false, 0);
}

void LevelFailedPanel::watchAd() {
  watchBtn->Deactivate();
  // On PC the reward is granted without an advertisement.
  if (AssetsManager::Instance().onPC) return OnRewardGranted();
  RewardedOffer{.location = "Time_Out_Panel", .onGranted = Guarded(*this, [this] { OnRewardGranted(); })}
      .Show();
}

void LevelFailedPanel::OnRewardGranted() {
  panel->SetInteractable(false);
  CallIfSet(onAdWatched);
  AfterRealTime(1, [this] { animateOut(onRestart); });
}

void LevelFailedPanel::animateOut(Action action) {
  Shared<AvatarControler>().SlideOut();
  // Holds its own copies of music and action, so it needs nothing from the panel when the
  // animation ends.
  AnimateOut([music = music, action] {
    music->StopMenuMusic();
    CallIfSet(action);
  });
}

}  // namespace HiddenObject
