#pragma once

#include <vector>

#include "engine/base/Maths.h"
#include "hidden-object/core/state/PlayMode.h"

namespace HiddenObject {

// The scale of a scene that is not zoomed: it covers the view, unless that would cut into the part about its
// middle that must be seen.
float RestScale(Engine::Vec2 view, Engine::Vec2 scene, Engine::Vec2 mustBeSeen);

// The size of that part: what is inside the border strips, and every item that reaches into them.
Engine::Vec2 SizeToBeSeen(Engine::Vec2 scene, const std::vector<Engine::Rect>& items);

// The slots in a tray of that size, counted from its bottom left: pictures in a row, five or more names in
// two.
std::vector<Engine::Rect> TrayCells(Engine::Vec2 tray, int slots, PlayMode mode);

// By how much something is scaled so that it just fits.
inline float FitRatio(Engine::Vec2 size, Engine::Vec2 room) {
  const Engine::Vec2 ratios = room / glm::max(size, Engine::Vec2(1));
  return std::min(ratios.x, ratios.y);
}

}  // namespace HiddenObject
