#pragma once

#include "engine/motion/Animator.h"
#include "hidden-object/presentation/kit/Action.h"

namespace HiddenObject {

// A panel that the animator beside it moves in and out. The end of a direction that was given up is not told.
class MetaTransPanel : public Engine::Component {
 public:
  void AnimateIn(Action onInAnimFinishedCallback);
  void AnimateOut(Action onOutAnimFinishedCallback);

  // Called by the clips.
  void OnInAnimationFinished();
  void OnOutAnimationFinished();
  METHODS(OnInAnimationFinished, OnOutAnimationFinished)

 private:
  void Animate(bool in, Action onFinished);

  bool animIn_ = false;
  Action onFinished_;
};

}  // namespace HiddenObject
