#pragma once

#include "engine/canvas/RectNode.h"

namespace HiddenObject {

// Sizes things without changing their proportions.
struct DisplayUtils {
  static float getResizeToFitRatioFromRect(const Engine::Rect& child, const Engine::Rect& parent);

  // Spare: nothing calls these at present.
  static float getResizeToFitRatio(const Engine::RectNode& child, const Engine::RectNode& parent);
  static void resizeToFit(Engine::RectNode& child, const Engine::RectNode& parent, bool scaleOnly);
  // As large as fits, in whole units. Unless `scaleOnly`, it is also moved right and down by half of what is
  // left.
  static Engine::Rect resizeToFitRect(const Engine::Rect& child, const Engine::Rect& parent, bool scaleOnly);
  static Engine::Vec2 uniformResizeDeltaHeight(Engine::RectNode& trans, float newHei);
  static Engine::Vec2 uniformResizeDeltaWidth(Engine::RectNode& trans, float newWid);
};

}  // namespace HiddenObject
