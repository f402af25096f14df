#pragma once

#include <cmath>

#include "engine/base/Maths.h"

// Functions that move a number or a vector towards a target, frame by frame.

namespace Engine {

// Moves by at most `maxStep` in a straight line, and doesn't go beyond the target.
template <class T>
T MoveTowards(const T& from, const T& target, float maxStep) {
  const float distance = glm::length(target - from);
  return distance <= maxStep || distance == 0 ? target : Mix(from, target, maxStep / distance);
}

// Moves like a critically damped spring, which doesn't overshoot. From a standstill, it covers about 60 % of
// the way in `smoothTime`, and 98 % in three times as long. The caller keeps `velocity` between frames. If
// `seconds` is 0, nothing changes.
template <class T>
T SmoothDamp(const T& from, const T& target, T& velocity, float smoothTime, float seconds) {
  if (seconds <= 0) return from;
  const float stiffness = 2 / std::max(smoothTime, 1e-4f), decay = std::exp(-stiffness * seconds);
  const T offset = from - target, drift = (velocity + offset * stiffness) * seconds;
  const T newOffset = (offset + drift) * decay;
  const bool overshoots = glm::dot(offset, newOffset) < 0;
  velocity = overshoots ? T(0) : (velocity - drift * stiffness) * decay;
  return overshoots ? target : target + newOffset;
}

}  // namespace Engine
