#pragma once

#include "engine/canvas/effects/GraphicEffect.h"
#include "engine/render/Sprite.h"

namespace Engine {

// Burns a picture away in patches with a glowing edge.
class Dissolve : public GraphicEffect {
 public:
  Dissolve() : GraphicEffect(PixelStep::Dissolve) {}

  float amount = 0;  // 1 leaves nothing
  float edgeWidth = 0.2f;
  Color edgeColor{1, 0.75f, 0.3f, 1};
  // Its dark places go first; none takes soft clouds. Moving the offset makes the edge flicker.
  SpriteRef noise;
  Vec2 noiseScale{1, 1}, noiseOffset{0, 0};
  FIELDS(amount, edgeWidth, edgeColor, noise, noiseScale, noiseOffset)

 private:
  void OnCreate() override;
  void Write(PixelValues& values, Vec2 graphicSize) const override;
  const Texture* ExtraTexture() const override;
};

}  // namespace Engine
