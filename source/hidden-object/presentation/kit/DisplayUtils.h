#pragma once

#include "engine/canvas/RectNode.h"

namespace HiddenObject {

// Functions that resize rectangles and keep their proportions.
struct DisplayUtils {
  static float getResizeToFitRatioFromRect(const Engine::Rect& child, const Engine::Rect& parent);

  // Spare: not called in this repository, but code outside it may use these functions.
  static float getResizeToFitRatio(const Engine::RectNode& child, const Engine::RectNode& parent);
  static void resizeToFit(Engine::RectNode& child, const Engine::RectNode& parent, bool scaleOnly);
  // Returns `child` in the largest size that fits into `parent`, in whole units. Its position is that of
  // `parent`, moved right by half of the free width and down by half of the free height. With `scaleOnly` the
  // position is (0, 0).
  static Engine::Rect resizeToFitRect(const Engine::Rect& child, const Engine::Rect& parent, bool scaleOnly);
  static Engine::Vec2 uniformResizeDeltaHeight(Engine::RectNode& node, float newHeight);
  static Engine::Vec2 uniformResizeDeltaWidth(Engine::RectNode& node, float newWidth);
};

}  // namespace HiddenObject
