#pragma once

#include <cmath>

#include "engine/base/Maths.h"

// Ways to follow a target frame by frame, for numbers and vectors.

namespace Engine {

// Goes straight towards the target, and lands on it when it is within reach.
template <class T>
T MoveTowards(const T& from, const T& target, float longestStep) {
  const float distance = glm::length(target - from);
  return distance <= longestStep || distance == 0 ? target : Mix(from, target, longestStep / distance);
}

// A critically damped spring that takes roughly `smoothTime` to arrive and never overshoots. The caller keeps
// the velocity from frame to frame; a frame without length changes nothing.
template <class T>
T SmoothDamp(const T& from, const T& target, T& velocity, float smoothTime, float seconds) {
  if (seconds <= 0) return from;
  const float stiffness = 2 / std::max(smoothTime, 1e-4f), decay = std::exp(-stiffness * seconds);
  const T away = from - target, drift = (velocity + away * stiffness) * seconds;
  const T stillAway = (away + drift) * decay;
  const bool overshoots = glm::dot(away, stillAway) < 0;
  velocity = overshoots ? T(0) : (velocity - drift * stiffness) * decay;
  return overshoots ? target : target + stillAway;
}

}  // namespace Engine
