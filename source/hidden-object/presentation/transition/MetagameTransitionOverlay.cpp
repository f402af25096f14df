#include "hidden-object/presentation/transition/MetagameTransitionOverlay.h"

#include "ui/PlayerActivityStack.h"

namespace HiddenObject {

using namespace Engine;
using Zelbrook::Vtui::PlayerActivity;
using Zelbrook::Vtui::PlayerActivityStack;

void MetagameTransitionOverlay::AnimateIn(Action onInAnimFinishedCallback) {
  animIn = true;
  PlayerActivityStack::Current().Begin(*this, PlayerActivity::Passage);
  OnCovered.Raise();
  if (onInAnimFinishedCallback) onInAnimFinishedCallback_ = std::move(onInAnimFinishedCallback);
  TriggerAnimation("PlayTransition");
}

void MetagameTransitionOverlay::OnInAnimationFinished() {
  if (!animIn) return;
  CallIfSet(onInAnimFinishedCallback_);
  ReportInformation("OnInAnimationFinished");
}

void MetagameTransitionOverlay::AnimateOut(Action onOutAnimFinished) {
  animIn = false;
  if (onOutAnimFinished) onOutAnimFinishedCallback = std::move(onOutAnimFinished);
  TriggerAnimation("PlayReverse");
}

void MetagameTransitionOverlay::OnOutAnimationFinished() {
  if (animIn) return;
  ReportInformation("OnOutAnimationFinished");
  PlayerActivityStack::Current().End(*this, PlayerActivity::Passage);
  TriggerAnimation("BackToIdle");  // before the callback, because that may cover the screen again
  CallIfSet(std::exchange(onOutAnimFinishedCallback, {}));
  OnUncovered.Raise();
}

// Starts a clip of the animator. If there are several requests in one frame, only the last one counts.
void MetagameTransitionOverlay::TriggerAnimation(const std::string& triggerName) {
  for (const char* other : {"PlayTransition", "PlayReverse", "BackToIdle"})
    transitionAnimator->ForgetTrigger(other);
  transitionAnimator->Trigger(triggerName);
}

}  // namespace HiddenObject
