#pragma once

#include "engine/canvas/Widget.h"
#include "engine/motion/Motion.h"

namespace HiddenObject {

// Two stage curtains that close from both sides and open again. Their template must show them closed.
class CurtainAnim : public Engine::Widget {
 public:
  static constexpr char TRIGGER_ANIMATE_IN[] = "SlideIn", TRIGGER_ANIMATE_OUT[] = "SlideOut";

  Engine::Ref<Engine::RectNode> leftCurtain, rightCurtain;
  FIELDS(leftCurtain, rightCurtain)

  void AnimateIn();
  void AnimateOut();
  void cleanUp() { move_.Kill(); }

 private:
  void OnCreate() override { SetOpenness(1.1f); }
  // Moves both curtains away from their closed position, by `openness` times their width.
  void SetOpenness(float openness);
  void MoveCurtains(float openness, double seconds, Engine::Ease ease, const char* extraAnimationTrigger);

  float openness_ = 0;
  Engine::Motion move_;
};

}  // namespace HiddenObject
