#include "hidden-object/presentation/transition/MetagameTransitionOverlay.h"

namespace HiddenObject {

using namespace Engine;

void MetagameTransitionOverlay::AnimateIn(Action onInAnimFinishedCallback) {
  animIn = true;
  OnCovered.Raise();
  if (onInAnimFinishedCallback) onInAnimFinishedCallback_ = std::move(onInAnimFinishedCallback);
  Request("PlayTransition");
}

void MetagameTransitionOverlay::OnInAnimationFinished() {
  if (!animIn) return;
  CallIfSet(onInAnimFinishedCallback_);
  ReportInformation("OnInAnimationFinished");
}

void MetagameTransitionOverlay::AnimateOut(Action onOutAnimFinished) {
  animIn = false;
  if (onOutAnimFinished) onOutAnimFinishedCallback = std::move(onOutAnimFinished);
  Request("PlayReverse");
}

void MetagameTransitionOverlay::OnOutAnimationFinished() {
  if (animIn) return;
  ReportInformation("OnOutAnimationFinished");
  Request("BackToIdle");  // first, since the callback may cover the screen again
  CallIfSet(std::exchange(onOutAnimFinishedCallback, {}));
  OnUncovered.Raise();
}

// The last request of a frame stands.
void MetagameTransitionOverlay::Request(const std::string& trigger) {
  for (const char* other : {"PlayTransition", "PlayReverse", "BackToIdle"})
    transitionAnimator->ForgetTrigger(other);
  transitionAnimator->Trigger(trigger);
}

}  // namespace HiddenObject
