#pragma once

#include "engine/canvas/Widget.h"
#include "engine/motion/Motion.h"

namespace HiddenObject {

// A red cross that appears where a tap has found nothing.
class IncorrectGuessCross : public Engine::Widget {
 public:
  Engine::Ref<Engine::RectNode> Cross, Circle;
  FIELDS(Cross, Circle)

  void Show(Engine::Vec2 screenPosition);

 private:
  Engine::Motion showing_;
};

}  // namespace HiddenObject
