#pragma once

#include "engine/canvas/RectNode.h"
#include "engine/motion/Motion.h"
#include "hidden-object/presentation/kit/Action.h"

namespace HiddenObject {

// Shows several nodes one after another with a bouncing animation, and hides them again. The object is only a
// handle: if it is destroyed, the animations continue. They end when their nodes are destroyed.
class SequenceAnimator {
 public:
  using Items = std::vector<Engine::Ref<Engine::RectNode>>;
  static constexpr double DURATION = 1.5, FREQ = 0.06;
  static constexpr float FROM_VALUE = 0.75f;

  SequenceAnimator() = default;
  SequenceAnimator(Items items, double initialDelay = 0, Action onComplete = {}, bool autoStart = true);

  // The animation of the last item calls `onComplete`. If that item is null, there is no call.
  void Play();
  // Hides the items one after another, beginning with the last one. This also reverses the list of items
  // permanently.
  void Reverse(double initialDelay = 0, Action onComplete = {}, std::optional<Items> newItems = {});
  void FadeOutItem(int index, double delay = 0, Action onItemAnimComplete = {});
  void Destroy();
  void ForceDestroy();

  bool animating() const;

  // Spare: not called in this repository, but code outside it may use this function.
  void PopOutItem(int indexOfItemToHide, double delay = 0);

 private:
  Engine::RectNode* ItemAt(int index) const;
  void KillTweens();
  void StopItemsFromAppearing();
  void HideItemsOneAfterAnother(double initialDelay, const Action& onComplete);

  Items items_;
  double initialDelay_ = 0;
  Action onComplete_;
  std::vector<Engine::Motion> tweens_;
};

}  // namespace HiddenObject
