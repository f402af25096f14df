#pragma once

#include "engine/canvas/Graphic.h"

namespace Engine {

// Makes touches pass through the graphic on the same node to the graphics behind it.
class TouchPassThrough : public Widget {
 private:
  void OnEnable() override { SetGraphicReceivesTouches(false); }
  void OnDisable() override { SetGraphicReceivesTouches(true); }

  void SetGraphicReceivesTouches(bool receivesTouches) {
    if (Graphic* graphic = Self().Get<Graphic>()) graphic->tapTarget = receivesTouches;
  }
};

}  // namespace Engine
