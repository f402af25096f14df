#pragma once

#include "engine/canvas/Canvas.h"

namespace Zelbrook::Vtui {

// The canvas of a panel or of a cover. The UiLayerManager keeps them in order.
class UiLayerCanvas : public Engine::Canvas {
 public:
  // Where its layer begins in the order of all canvases.
  int SortValue = 0;
  bool IsSunken = false;  // beneath the stores
};

}  // namespace Zelbrook::Vtui
