#pragma once

#include <vector>

#include "engine/base/Maths.h"
#include "hidden-object/core/state/PlayMode.h"

namespace HiddenObject {

// Returns the scale of a level's picture before the player zooms. Usually, the picture covers the whole view.
// It is smaller if the middle of the picture, an area of the size `areaToKeepVisible`, would otherwise not
// fit into the view.
float UnzoomedScale(Engine::Vec2 viewSize, Engine::Vec2 sceneSize, Engine::Vec2 areaToKeepVisible);

// Returns the size of the area around the middle of the picture that must be visible without panning. The
// strips along the picture's border don't belong to it, except where an item reaches into them.
Engine::Vec2 SizeOfAreaToKeepVisible(Engine::Vec2 sceneSize, const std::vector<Engine::Rect>& itemAreas);

// Returns the rectangles of the slots in the tray, which is the bar that shows the items to find. Positions
// are measured from the tray's bottom left corner. Slots with pictures form one row. Five or more slots with
// names form two rows.
std::vector<Engine::Rect> TraySlotRects(Engine::Vec2 traySize, int slotCount, PlayMode mode);

// Returns the scale at which something of this size just fits into the available size.
inline float ScaleToFit(Engine::Vec2 size, Engine::Vec2 availableSize) {
  const Engine::Vec2 ratios = availableSize / glm::max(size, Engine::Vec2(1));
  return std::min(ratios.x, ratios.y);
}

}  // namespace HiddenObject
