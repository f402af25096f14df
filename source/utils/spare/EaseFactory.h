#pragma once

#include "engine/motion/Curve.h"

namespace Zelbrook::Utils {

using Engine::Ease;

class EaseFactory {
 public:
  using Equation = float (*)(float x);

  // Returns the easing curve as a function of x from 0 to 1. Throws std::out_of_range for an unknown curve.
  static Equation GetEquation(Ease ease);
};

}  // namespace Zelbrook::Utils
