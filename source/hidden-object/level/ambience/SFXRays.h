#pragma once

#include "engine/canvas/Widget.h"

namespace HiddenObject::sfx {

// Rays of light that fall into the picture of a level. Each child node stands for a place from which the
// light can come, and contains two rays.
class SFXRays : public Engine::Widget {
 public:
  float minAlpha = 0.15f, maxAlpha = 0.45f;
  double duration = 1.6, delay1 = 0.45, delay2 = 0.35, delayBetweenRays = 0.85;
  FIELDS(minAlpha, maxAlpha, duration, delay1, delay2, delayBetweenRays)

  // Shows the two rays of the child with this name, for example "Top Left", and hides the others.
  void Show(const std::string& nameOfLightOrigin);

 private:
  void AnimateBothLightRays(const Engine::Node& pairOfRays);
};

}  // namespace HiddenObject::sfx
