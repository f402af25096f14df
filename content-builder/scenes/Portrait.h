#pragma once

#include "scenes/Room.h"

namespace ContentBuilder {

// All that stands in a room, seen from the front without perspective, on nothing, and filling a square.
Paint PaintPortrait(const Room& studio, int pixels);

}  // namespace ContentBuilder
