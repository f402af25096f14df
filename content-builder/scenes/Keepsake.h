#pragma once

#include "scenes/Figure.h"

namespace ContentBuilder {

// The picture of a thing by itself, in the posture that it has in its scene: larger, and in plain daylight.
Picture PaintKeepsake(const Figure& figure);

}  // namespace ContentBuilder
