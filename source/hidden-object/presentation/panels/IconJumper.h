#pragma once

#include "engine/canvas/Widget.h"
#include "engine/motion/Motion.h"

namespace HiddenObject {

// Makes an icon jump up and bounce.
class IconJumper : public Engine::Widget {
 public:
  Engine::Ref<Engine::RectNode> SelectedTrandformToAnimate;  // the icon; if null, the node of this component
  bool loop = false;
  FIELDS(SelectedTrandformToAnimate, loop)

  // Plays the jump once, and then `repetitions` more times.
  void Jump(int repetitions);

 private:
  void OnStart() override;
  Engine::Ref<Engine::RectNode> IconToAnimate();

  Engine::Motion jump_;
  Engine::Vec2 restingPosition_{0, 0};
};

}  // namespace HiddenObject
