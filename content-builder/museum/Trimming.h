#pragma once

#include "museum/ModelSprite.h"

namespace ContentBuilder {

// A parallelogram in the museum, on which the game shows a part of the painted picture.
struct Quad {
  vec3 corner{}, widthEdge{}, heightEdge{};
};

// Cuts away areas where the picture is transparent, because drawing them would cost as much time as the rest.
// Returns the remaining pieces.
std::vector<Quad> CutAwayTransparentAreas(const Quad& quad, const ModelSprite& sprite);

}  // namespace ContentBuilder
