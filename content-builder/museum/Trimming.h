#pragma once

#include "museum/ModelSprite.h"

namespace ContentBuilder {

// A parallelogram, which is a part of the simple 3D shape of a piece of furniture. The game shows a part of
// the furniture's painted picture on it.
struct Quad {
  vec3 corner{}, widthEdge{}, heightEdge{};
};

// Cuts away areas where the picture is transparent, because drawing them would cost as much time as the rest.
// Returns the remaining pieces.
std::vector<Quad> CutAwayTransparentAreas(const Quad& sideOfModel, const ModelSprite& sprite);

}  // namespace ContentBuilder
