#pragma once

#include "engine/base/Rotation.h"

namespace Engine {

// An obstacle for characters: an upright box that can have rounded corners. A round pillar has a radius and a
// box without width.
struct Obstacle {
  Vec3 centre{0}, size{0};
  float yaw = 0;
  float radius = 0;  // the obstacle extends this far beyond each vertical side of the box

  friend bool operator==(const Obstacle&, const Obstacle&) = default;
};

}  // namespace Engine
