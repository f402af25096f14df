#pragma once

#include "engine/canvas/Graphic.h"
#include "engine/motion/Motion.h"
#include "hidden-object/presentation/kit/Action.h"

namespace HiddenObject {

// Makes a picture very bright for a moment. It then returns to its normal brightness.
class FlashAnimator {
 public:
  FlashAnimator() = default;
  explicit FlashAnimator(Engine::Graphic& img, double delay = 0, Action onComplete = {},
                         double duration = 0.75, float startValue = 6, bool useSound = true);

  void Destroy() { tween_.Kill(); }

 private:
  Engine::Motion tween_;
};

}  // namespace HiddenObject
