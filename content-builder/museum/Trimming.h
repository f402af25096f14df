#pragma once

#include "museum/Cutting.h"

namespace ContentBuilder {

// A parallelogram in the game on which a part of a cutting's picture is seen.
struct Side {
  vec3 corner{}, along{}, up{};
};

// Cuts away where the picture shows nothing, which the game would draw all the same. What is left may be
// several pieces.
std::vector<Side> Trim(const Side& side, const Cutting& cutting);

}  // namespace ContentBuilder
