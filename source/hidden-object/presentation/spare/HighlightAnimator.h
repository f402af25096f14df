#pragma once

#include "engine/canvas/Graphic.h"
#include "engine/motion/Motion.h"

namespace HiddenObject {

// Makes a picture pulse between normal and increased brightness until it is stopped.
class HighlightAnimator {
 public:
  HighlightAnimator() = default;
  explicit HighlightAnimator(Engine::Graphic& img, double delay = 0);

  void Destroy();

 private:
  Engine::Ref<Engine::Graphic> img_;
  Engine::Motion tween_;
};

}  // namespace HiddenObject
