#pragma once

#include "engine/motion/Curve.h"

namespace Zelbrook::Utils {

class AnimationCurveFactory {
 public:
  // Returns a straight line with eased ends: the curve is flatter before timeEaseStart and after timeEaseEnd,
  // and a larger easeAmount makes it flatter there. Returns a straight line if timeEaseEnd is before
  // timeEaseStart or in the first 60 % of the time.
  static Engine::KeyCurve EasedLinear(float timeStart, float valueStart, float timeEaseStart, float timeEnd,
                                      float valueEnd, float timeEaseEnd, float easeAmount);
};

}  // namespace Zelbrook::Utils
