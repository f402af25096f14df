#pragma once

#include "engine/canvas/Widget.h"

namespace HiddenObject::sfx {

// For an effect that knows better than the renderer where its particles are born: in shares of the scene,
// from its middle.
class SFXFitting : public Engine::Widget {
 public:
  Engine::Vec2 shapeScale{1, 1}, shapePosition{0, 0};
  FIELDS(shapeScale, shapePosition)

 private:
  void OnStart() override;
};

}  // namespace HiddenObject::sfx
