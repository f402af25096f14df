#pragma once

#include "engine/canvas/effects/GraphicEffect.h"

namespace Engine {

// Blends the graphic on the same node with one colour, but keeps its shape, for example for a white flash or
// a dark silhouette.
class ColorOverlay : public GraphicEffect {
 public:
  ColorOverlay() : GraphicEffect(PixelEffectType::ColorOverlay) {}

  Color color;
  float amount = 1;  // 0 shows the original colours, 1 only the overlay's colour
  FIELDS(color, amount)

 private:
  void Write(PixelEffectParameters& parameters, Vec2 /*graphicSize*/) const override {
    parameters.overlay = {color.r, color.g, color.b, color.a * amount};
  }
};

}  // namespace Engine
