#pragma once

#include "engine/base/Rotation.h"

namespace Vantorel::Museum {

// The museum is only ever seen along this.
inline constexpr Engine::Vec3 kViewAxis{1, -1, 1};
// What is on the right in the picture lies this way.
inline const Engine::Vec3 kViewRight = glm::normalize(Engine::Vec3(kViewAxis.z, 0, -kViewAxis.x));

// The same without its height.
inline Engine::Vec3 Level(Engine::Vec3 offset) {
  return {offset.x, 0, offset.z};
}

// That way, but no further from the camera than so many degrees.
inline Engine::Quat TowardsCamera(Engine::Vec3 direction, float mostDegrees) {
  return Engine::RotateTowards(Engine::LookAlong(-Level(kViewAxis)), Engine::LookAlong(Level(direction)),
                               mostDegrees);
}

// How far to the right and up an offset leads in the picture.
inline Engine::Vec2 InPicture(Engine::Vec3 offset) {
  const Engine::Vec3 up = glm::cross(glm::normalize(kViewAxis), kViewRight);
  return {glm::dot(offset, kViewRight), glm::dot(offset, up)};
}

// Whether people who stand so far apart hide each other in the picture, of which one must be that much higher
// up.
inline bool HideEachOther(Engine::Vec3 apart, float height = 1.8f) {
  constexpr float kShoulders = 0.7f;
  const Engine::Vec2 seen = glm::abs(InPicture(apart));
  return seen.x < kShoulders && seen.y < height;
}

}  // namespace Vantorel::Museum
