#pragma once

#include <cmath>

#include "engine/base/Maths.h"

namespace Vantorel::Museum {

// Rotates texture coordinates by 90 degrees clockwise, like the rotated pictures in a sprite sheet.
inline Engine::Vec2 RotateUv(float uBeforeQuarterTurn, float vBeforeQuarterTurn) {
  return {vBeforeQuarterTurn, -uBeforeQuarterTurn};
}

// A counter-clockwise rotation about the origin. The angle is in radians.
struct RotationMatrix2d {
  explicit RotationMatrix2d(float angle) : v00(std::cos(angle)), v01(std::sin(angle)), v10(-v01), v11(v00) {}

  Engine::Vec2 Rotate(float x, float y) const { return {v00 * x + v10 * y, v01 * x + v11 * y}; }

  float v00, v01, v10, v11;
};

}  // namespace Vantorel::Museum
