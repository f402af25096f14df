#pragma once

#include "engine/motion/Curve.h"

namespace Zelbrook::Utils {

class AnimationCurveFactory {
 public:
  // A straight ramp with eased ends: slow up to timeEaseStart and from timeEaseEnd on, the more so the larger
  // the easeAmount. Without room for both ends it is a straight line.
  static Engine::KeyCurve EasedLinear(float timeStart, float valueStart, float timeEaseStart, float timeEnd,
                                      float valueEnd, float timeEaseEnd, float easeAmount);
};

}  // namespace Zelbrook::Utils
