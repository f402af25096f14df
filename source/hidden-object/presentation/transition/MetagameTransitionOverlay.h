#pragma once

#include "engine/canvas/Widget.h"
#include "engine/motion/Animator.h"
#include "engine/scene/Shared.h"
#include "hidden-object/presentation/kit/Action.h"

namespace HiddenObject {

// Covers the screen during the transition between a level and the museum. A call of AnimateIn or AnimateOut
// without a callback keeps the callback that is already set. This object outlives engine scenes, so wrap
// the callbacks in Guarded(), which skips them if their owner has been destroyed.
class MetagameTransitionOverlay : public Engine::Widget, public Engine::Single<MetagameTransitionOverlay> {
 public:
  Engine::Ref<Engine::Animator> transitionAnimator;
  // Raised when the overlay starts to cover the screen, and when it has disappeared.
  Engine::Event<> OnCovered, OnUncovered;
  FIELDS(transitionAnimator, OnCovered, OnUncovered)

  void AnimateIn(Action onInAnimFinishedCallback = {});
  void AnimateOut(Action onOutAnimFinished = {});

  // Called by the animation clips at their end.
  void OnInAnimationFinished();
  void OnOutAnimationFinished();
  METHODS(OnInAnimationFinished, OnOutAnimationFinished)

  Action onOutAnimFinishedCallback;  // called only once
  bool animIn = false;               // true if AnimateIn was called last, false after AnimateOut

 private:
  void TriggerAnimation(const std::string& triggerName);

  Action onInAnimFinishedCallback_;
};

}  // namespace HiddenObject
