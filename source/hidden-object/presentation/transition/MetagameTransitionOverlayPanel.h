#pragma once

#include "engine/canvas/Widget.h"
#include "engine/motion/Animator.h"
#include "hidden-object/presentation/kit/Action.h"

namespace HiddenObject {

// The transition overlay as a panel within a screen, steered by its animator's flags. Every request replaces
// the callback of the one before.
class MetagameTransitionOverlayPanel : public Engine::Widget {
 public:
  Engine::Ref<Engine::Animator> transitionAnimator;
  FIELDS(transitionAnimator)

  void AnimateIn(Action onInAnimFinishedCallback = {});
  void AnimateOut(Action onOutAnimFinishedCallback = {});

  // Called by the clips.
  void OnInAnimationFinished();
  void OnOutAnimationFinished();
  METHODS(OnInAnimationFinished, OnOutAnimationFinished)

 private:
  void OnCreate() override { Self().SetOpacity(0); }

  Action onInAnimFinishedCallback_, onOutAnimFinishedCallback_;
};

}  // namespace HiddenObject
