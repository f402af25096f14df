#pragma once

#include "engine/motion/Animator.h"
#include "hidden-object/presentation/kit/Action.h"

namespace HiddenObject {

// A panel that slides in and out with the animator on the same node. If it changes direction before it has
// arrived, the first callback is not called.
class MetaTransPanel : public Engine::Component {
 public:
  void AnimateIn(Action onInAnimFinishedCallback);
  void AnimateOut(Action onOutAnimFinishedCallback);

  // Called by the animation clips.
  void OnInAnimationFinished();
  void OnOutAnimationFinished();
  METHODS(OnInAnimationFinished, OnOutAnimationFinished)

 private:
  void SlidePanel(bool slidesIn, Action onFinished);

  bool animIn_ = false;
  Action onFinished_;
};

}  // namespace HiddenObject
