#pragma once

#include "engine/canvas/effects/GraphicEffect.h"

namespace Engine {

// Tints a picture towards one colour while it is enabled, keeping its shape: a white flash, a dark outline.
class ColorOverlay : public GraphicEffect {
 public:
  ColorOverlay() : GraphicEffect(PixelStep::ColorOverlay) {}

  Color color;
  float amount = 1;  // 0 leaves the picture as it is, 1 leaves only the colour
  FIELDS(color, amount)

 private:
  void Write(PixelValues& values, Vec2) const override {
    values.overlay = {color.r, color.g, color.b, color.a * amount};
  }
};

}  // namespace Engine
