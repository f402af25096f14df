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
  StartClip("PlayTransition");
}

void MetagameTransitionOverlay::OnInAnimationFinished() {
  if (!animIn) return;
  CallIfSet(onInAnimFinishedCallback_);
  ReportInformation("OnInAnimationFinished");
}

void MetagameTransitionOverlay::AnimateOut(Action onOutAnimFinished) {
  animIn = false;
  if (onOutAnimFinished) onOutAnimFinishedCallback = std::move(onOutAnimFinished);
  StartClip("PlayReverse");
}

void MetagameTransitionOverlay::OnOutAnimationFinished() {
  if (animIn) return;
  ReportInformation("OnOutAnimationFinished");
  PlayerActivityStack::Current().End(*this, PlayerActivity::Passage);
  StartClip("BackToIdle");  // before the callback, because that may cover the screen again
  CallIfSet(std::exchange(onOutAnimFinishedCallback, {}));
  OnUncovered.Raise();
}

// Starts a clip of the animator. If there are several requests in one frame, only the last one counts.
void MetagameTransitionOverlay::StartClip(const std::string& animationTrigger) {
  for (const char* other : {"PlayTransition", "PlayReverse", "BackToIdle"})
    transitionAnimator->ForgetTrigger(other);
  transitionAnimator->Trigger(animationTrigger);
}

}  // namespace HiddenObject
