/*
 * Drives an animator through flags and hides the panel by opacity while it is idle. AnimateIn and
 * AnimateOut store a callback and set opposite flags; the clips then call the two finishing
 * methods, which run it.
 */
#include "hidden-object/presentation/transition/MetagameTransitionOverlayPanel.h"

namespace HiddenObject {

using namespace Engine;

void MetagameTransitionOverlayPanel::AnimateIn(Action onInAnimFinishedCallback) {
  Self().SetOpacity(1);
  transitionAnimator->SetFlag("PlayReverse", false);
  transitionAnimator->SetFlag("PlayTransition", true);
  onInAnimFinishedCallback_ = std::move(onInAnimFinishedCallback);
}

void MetagameTransitionOverlayPanel::OnInAnimationFinished() {
  // The stored callback is emptied first, so it runs once even if the clip reports its end again.
  CallIfSet(std::exchange(onInAnimFinishedCallback_, {}));
  ReportInformation("OnInAnimationFinished");
}

void MetagameTransitionOverlayPanel::AnimateOut(Action onOutAnimFinishedCallback) {
  onOutAnimFinishedCallback_ = std::move(onOutAnimFinishedCallback);
  transitionAnimator->SetFlag("PlayReverse", true);
  transitionAnimator->SetFlag("PlayTransition", false);
  transitionAnimator->SetFlag("BackToIdle", false);
}

void MetagameTransitionOverlayPanel::OnOutAnimationFinished() {
  ReportInformation("OnOutAnimationFinished");
  transitionAnimator->SetFlag("PlayReverse", false);
  transitionAnimator->SetFlag("BackToIdle", true);
  Self().SetOpacity(0);
  // Last, because the callback may cover the screen again.
  CallIfSet(std::exchange(onOutAnimFinishedCallback_, {}));
}

}  // namespace HiddenObject
