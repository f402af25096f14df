#pragma once

#include "engine/motion/Curve.h"

namespace Zelbrook::Utils {

// The easing curves as Penner wrote them: QuadEaseIn(t, b, c, d) is where a value stands at time t that
// starts at b and changes by c within the duration d.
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
