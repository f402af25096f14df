#pragma once

#include "Json.h"
#include "scenes/Room.h"

namespace ContentBuilder {

// Returns a height map of a model, which consists of these faces, by which characters find a place for their
// hands when they work on it. Parts above the reach of hands are left out, so that characters can stand below
// the crown of a tree, at its trunk. Only objects that hang on a wall are measured up to their top.
Json MakeHeightMapForHands(std::span<const Face> facesOfModel);

}  // namespace ContentBuilder
