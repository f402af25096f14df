#pragma once

#include "engine/base/Geometry.h"

namespace Vantorel::Museum {

// The museum is only ever seen along this.
inline constexpr Engine::Vec3 kViewAxis{1, -1, 1};

// The same without its height.
inline Engine::Vec3 Level(Engine::Vec3 offset) {
  return {offset.x, 0, offset.z};
}

}  // namespace Vantorel::Museum
