#pragma once

#include "Json.h"
#include "scenes/Room.h"

namespace ContentBuilder {

// Returns a height map of the model that consists of these faces. Characters use it to find a place for their
// hands when they work on the object. Parts above the reach of hands are left out, so that characters can
// stand below the crown of a tree, at its trunk. Only objects that hang on a wall are measured up to their
// top.
Json MakeHeightMapForPlacingHands(std::span<const Face> facesOfModel);

}  // namespace ContentBuilder
