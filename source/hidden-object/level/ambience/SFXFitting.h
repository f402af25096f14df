#pragma once

#include "engine/canvas/Widget.h"

namespace HiddenObject::sfx {

// Sets the area in which the particles of an ambient effect appear, in place of the area that SFXRenderer
// has chosen. Size and position are fractions of the picture's size, and the position is measured from its
// middle.
class SFXFitting : public Engine::Widget {
 public:
  Engine::Vec2 shapeScale{1, 1}, shapePosition{0, 0};
  FIELDS(shapeScale, shapePosition)

 private:
  void OnStart() override;
};

}  // namespace HiddenObject::sfx
