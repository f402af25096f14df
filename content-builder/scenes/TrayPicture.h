#pragma once

#include "scenes/PosedThing.h"

namespace ContentBuilder {

// Paints the larger picture of a thing for the tray, the bar with the things to find. The thing has the same
// pose as in the picture of the level, but neutral light.
Picture PaintTrayPicture(const PosedThing& posedThing);

}  // namespace ContentBuilder
