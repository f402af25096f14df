#pragma once

#include "engine/canvas/Widget.h"
#include "engine/motion/Motion.h"

namespace HiddenObject {

// Makes an icon bounce.
class IconJumper : public Engine::Widget {
 public:
  Engine::Ref<Engine::RectNode> SelectedTrandformToAnimate;  // its own rectangle when there is none
  bool loop = false;
  FIELDS(SelectedTrandformToAnimate, loop)

  // Once, and then so many times more.
  void Jump(int times);

 private:
  void OnStart() override;

  Engine::Motion jumping_;
  Engine::Vec2 ground_{0, 0};
};

}  // namespace HiddenObject
