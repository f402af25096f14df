#pragma once

#include "engine/canvas/Widget.h"
#include "engine/motion/Motion.h"

namespace HiddenObject {

// Two stage curtains, laid out closed, that are drawn in from the sides and back again.
class CurtainAnim : public Engine::Widget {
 public:
  static constexpr char TRIGGER_ANIMATE_IN[] = "SlideIn", TRIGGER_ANIMATE_OUT[] = "SlideOut";

  Engine::Ref<Engine::RectNode> leftCurtain, rightCurtain;
  FIELDS(leftCurtain, rightCurtain)

  void AnimateIn();
  void AnimateOut();
  void cleanUp() { move_.Kill(); }

 private:
  void OnCreate() override { Place(1.1f); }
  // By so many of their widths.
  void Place(float apart);
  void Move(float apart, double seconds, Engine::Ease ease, const char* trigger);

  float apart_ = 0;
  Engine::Motion move_;
};

}  // namespace HiddenObject
