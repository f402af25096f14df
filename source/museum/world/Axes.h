#pragma once

#include "engine/base/Rotation.h"

namespace Vantorel::Museum {

// The direction in which the museum's camera looks. It never changes.
inline constexpr Engine::Vec3 kViewAxis{1, -1, 1};
// The direction in the world that points to the right on the screen.
inline const Engine::Vec3 kViewRight = glm::normalize(Engine::Vec3(kViewAxis.z, 0, -kViewAxis.x));

// Returns the vector with y set to 0.
inline Engine::Vec3 Horizontal(Engine::Vec3 offset) {
  return {offset.x, 0, offset.z};
}

// Returns the rotation that faces in the wanted direction, but is turned away from the camera by at most
// `maxDegreesFromCamera`.
inline Engine::Quat LimitTurnAwayFromCamera(Engine::Vec3 wantedDirection, float maxDegreesFromCamera) {
  return Engine::RotateTowards(Engine::LookAlong(-Horizontal(kViewAxis)),
                               Engine::LookAlong(Horizontal(wantedDirection)), maxDegreesFromCamera);
}

// Returns how far an offset in the world leads to the right and up on the screen, in world units.
inline Engine::Vec2 ScreenOffset(Engine::Vec3 worldOffset) {
  const Engine::Vec3 up = glm::cross(glm::normalize(kViewAxis), kViewRight);
  return {glm::dot(worldOffset, kViewRight), glm::dot(worldOffset, up)};
}

// Returns whether two characters hide each other on the screen. They do so if they are less than a shoulder's
// width apart to the side, and less than `maxHeightDifference` apart upwards.
inline bool CanHideEachOtherOnScreen(Engine::Vec3 offsetBetweenCharacters, float maxHeightDifference = 1.8f) {
  constexpr float kShoulderWidth = 0.7f;
  const Engine::Vec2 distance = glm::abs(ScreenOffset(offsetBetweenCharacters));
  return distance.x < kShoulderWidth && distance.y < maxHeightDifference;
}

}  // namespace Vantorel::Museum
