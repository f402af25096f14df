#pragma once

#include "engine/canvas/Widget.h"
#include "engine/motion/Animator.h"
#include "engine/scene/Shared.h"
#include "hidden-object/presentation/kit/Action.h"

namespace HiddenObject {

// Covers the screen on the way between a level and the museum. A request without a callback keeps the one
// before it, and this outlives scenes, so hand in Guarded ones.
class MetagameTransitionOverlay : public Engine::Widget, public Engine::Single<MetagameTransitionOverlay> {
 public:
  Engine::Ref<Engine::Animator> transitionAnimator;
  Engine::Event<> OnCovered, OnUncovered;  // when covering begins, and when the cover has gone
  FIELDS(transitionAnimator, OnCovered, OnUncovered)

  void AnimateIn(Action onInAnimFinishedCallback = {});
  void AnimateOut(Action onOutAnimFinished = {});

  // Called by the clips.
  void OnInAnimationFinished();
  void OnOutAnimationFinished();
  METHODS(OnInAnimationFinished, OnOutAnimationFinished)

  Action onOutAnimFinishedCallback;  // runs once
  bool animIn = false;               // the last request was to cover

 private:
  void Request(const std::string& trigger);

  Action onInAnimFinishedCallback_;
};

}  // namespace HiddenObject
