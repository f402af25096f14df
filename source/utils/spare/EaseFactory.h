#pragma once

#include "engine/motion/Curve.h"

namespace Zelbrook::Utils {

using Engine::Ease;

class EaseFactory {
 public:
  using Equation = float (*)(float x);

  // The curve as a function on 0..1; throws std::out_of_range for a number that names none.
  static Equation GetEquation(Ease ease);
};

}  // namespace Zelbrook::Utils
