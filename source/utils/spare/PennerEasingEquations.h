#pragma once

#include "engine/motion/Curve.h"

namespace Zelbrook::Utils {

// The easing curves in the classic form with four parameters. QuadEaseIn(t, b, c, d), for example, returns
// the value at time t of an animation that starts at the value b, changes it by c, and lasts for the duration
// d.
class PennerEasingEquations {
#define EQUATION(Name)                                                \
  static float Name(float t, float b = 0, float c = 1, float d = 1) { \
    return b + c * Engine::Evaluate(Engine::Ease::Name, t / d);       \
  }

 public:
  ENGINE_FOR_EACH(EQUATION, Linear, ExpoEaseOut, ExpoEaseIn, ExpoEaseInOut, ExpoEaseOutIn, CircEaseOut,
                  CircEaseIn, CircEaseInOut, CircEaseOutIn, QuadEaseOut, QuadEaseIn, QuadEaseInOut,
                  QuadEaseOutIn, SineEaseOut, SineEaseIn, SineEaseInOut, SineEaseOutIn, CubicEaseOut,
                  CubicEaseIn, CubicEaseInOut, CubicEaseOutIn, QuartEaseOut, QuartEaseIn, QuartEaseInOut,
                  QuartEaseOutIn, QuintEaseOut, QuintEaseIn, QuintEaseInOut, QuintEaseOutIn, ElasticEaseOut,
                  ElasticEaseIn, ElasticEaseInOut, ElasticEaseOutIn, BounceEaseOut, BounceEaseIn,
                  BounceEaseInOut, BounceEaseOutIn, BackEaseOut, BackEaseIn, BackEaseInOut, BackEaseOutIn)
#undef EQUATION
};

}  // namespace Zelbrook::Utils
