#pragma once

#include "engine/canvas/Image.h"
#include "engine/motion/Motion.h"

namespace HiddenObject {

// One of the three small stars that show how good a bonus is.
class LevelCompleteProgressStar : public Engine::Widget {
 public:
  Engine::Ref<Engine::Image> star;
  Engine::Color activeColor{1, 1, 1, 1}, inactiveColor{0, 0, 0, 1};
  float activeAlpha = 1, inactiveAlpha = 0.2f;
  FIELDS(star, activeColor, inactiveColor, activeAlpha, inactiveAlpha)

  void ToggleActive(bool shouldBeActive, bool animateIn);
  void AnimateIn();

 private:
  // Sets the brightness of the star while it flashes.
  void FlashIn(float brightness);

  Engine::Motion growth_, flash_;
};

}  // namespace HiddenObject
