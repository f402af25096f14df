#pragma once

#include "engine/canvas/effects/GraphicEffect.h"

namespace Engine {

// Turns a picture's colours round the colour wheel, greys them or makes them shine.
class HueSaturationBrightness : public GraphicEffect {
 public:
  HueSaturationBrightness() : GraphicEffect(PixelStep::HueSaturationBrightness) {}

  float hue = 0;         // as a share of a whole turn
  float saturation = 1;  // 0 is grey
  float brightness = 1;
  FIELDS(hue, saturation, brightness)

 private:
  void Write(PixelValues& values, Vec2 graphicSize) const override;
};

}  // namespace Engine
