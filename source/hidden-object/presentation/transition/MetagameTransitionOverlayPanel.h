#pragma once

#include "engine/canvas/Widget.h"
#include "engine/motion/Animator.h"
#include "hidden-object/presentation/kit/Action.h"

namespace HiddenObject {

// A transition overlay that covers only the screen that contains it. Each call of AnimateIn or AnimateOut
// replaces the callback of its previous call.
class MetagameTransitionOverlayPanel : public Engine::Widget {
 public:
  Engine::Ref<Engine::Animator> transitionAnimator;
  FIELDS(transitionAnimator)

  void AnimateIn(Action onInAnimFinishedCallback = {});
  void AnimateOut(Action onOutAnimFinishedCallback = {});

  // Called by the animation clips at their end.
  void OnInAnimationFinished();
  void OnOutAnimationFinished();
  METHODS(OnInAnimationFinished, OnOutAnimationFinished)

 private:
  void OnCreate() override { Self().SetOpacity(0); }

  Action onInAnimFinishedCallback_, onOutAnimFinishedCallback_;
};

}  // namespace HiddenObject
