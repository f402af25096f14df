#pragma once

#include "engine/canvas/effects/GraphicEffect.h"

namespace Engine {

// Changes the hue, saturation and brightness of the graphic on the same node.
class HueSaturationBrightness : public GraphicEffect {
 public:
  HueSaturationBrightness() : GraphicEffect(PixelEffectType::HueSaturationBrightness) {}

  float hue = 0;         // rotation on the colour wheel; 1 is a full turn
  float saturation = 1;  // 0 is grey, 1 leaves the colours unchanged
  float brightness = 1;
  FIELDS(hue, saturation, brightness)

 private:
  void Write(PixelEffectParameters& parameters, Vec2 graphicSize) const override;
};

}  // namespace Engine
