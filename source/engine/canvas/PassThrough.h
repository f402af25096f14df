#pragma once

#include "engine/canvas/Graphic.h"

namespace Engine {

// Makes touches pass through the graphic on the same node to the graphics behind it.
class PassThrough : public Widget {
 private:
  void OnEnable() override { SetTapTarget(false); }
  void OnDisable() override { SetTapTarget(true); }

  void SetTapTarget(bool target) {
    if (Graphic* graphic = Self().Get<Graphic>()) graphic->tapTarget = target;
  }
};

}  // namespace Engine
