#pragma once

#include "museum/Cutting.h"

namespace ContentBuilder {

// A parallelogram in the museum, on which the game shows a part of the painted picture.
struct Side {
  vec3 corner{}, along{}, up{};
};

// Cuts away areas where the picture is transparent, because drawing them would cost as much time as the rest.
// Returns the remaining pieces.
std::vector<Side> Trim(const Side& side, const Cutting& cutting);

}  // namespace ContentBuilder
