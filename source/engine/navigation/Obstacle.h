#pragma once

#include "engine/base/Rotation.h"

namespace Engine {

// Something that stands in the way: an upright box whose sides may bulge. A pillar is all bulge.
struct Obstacle {
  Vec3 centre{0}, size{0};
  float yaw = 0;
  float radius = 0;  // how far it reaches beyond the box on every side

  friend bool operator==(const Obstacle&, const Obstacle&) = default;
};

}  // namespace Engine
