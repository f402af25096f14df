#pragma once

#include "engine/canvas/RectNode.h"
#include "engine/motion/Motion.h"
#include "hidden-object/presentation/kit/Action.h"

namespace HiddenObject {

// Pops rectangles in one after another, and out again. Like all the small animators it is a handle: it may be
// dropped, and its motions end with what they move.
class SequenceAnimator {
 public:
  using Items = std::vector<Engine::Ref<Engine::RectNode>>;
  static constexpr double DURATION = 1.5, FREQ = 0.06;
  static constexpr float FROM_VALUE = 0.75f;

  SequenceAnimator() = default;
  SequenceAnimator(Items items, double initialDelay = 0, Action onComplete = {}, bool autoStart = true);

  // The end is reported by the last entry of the list, which must therefore be there.
  void Play();
  // Last first, and the list stays that way round.
  void Reverse(double initialDelay = 0, Action onComplete = {}, std::optional<Items> newItems = {});
  void FadeOutItem(int idx, double delay = 0, Action onItemAnimComplete = {});
  void Destroy();
  void ForceDestroy();

  bool animating() const;

  // Spare: nothing calls these at present.
  void PopOutItem(int idx, double delay = 0);

 private:
  Engine::RectNode* ItemAt(int idx) const;
  void KillTweens();

  Items items_;
  double initialDelay_ = 0;
  Action onComplete_;
  std::vector<Engine::Motion> tweens_;
};

}  // namespace HiddenObject
