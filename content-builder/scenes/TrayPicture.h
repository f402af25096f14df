#pragma once

#include "scenes/HiddenItem.h"

namespace ContentBuilder {

// Paints the picture of an item for the tray, the bar with the items to find. The item has the same pose as
// in the picture of the level, but neutral light.
Picture PaintItemForSearchTray(const HiddenItem& hiddenItem);

}  // namespace ContentBuilder
