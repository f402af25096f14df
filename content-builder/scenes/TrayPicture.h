#pragma once

#include "scenes/HiddenThing.h"

namespace ContentBuilder {

// Paints the larger picture of a thing for the tray, the bar with the things to find. The thing has the same
// pose as in the picture of the level, but neutral light.
Picture PaintThingForSearchTray(const HiddenThing& hiddenThing);

}  // namespace ContentBuilder
