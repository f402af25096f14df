#pragma once

#include "engine/canvas/effects/GraphicEffect.h"
#include "engine/render/Sprite.h"

namespace Engine {

// Makes the graphic on the same node disappear in patches with glowing edges, as if it burned.
class Dissolve : public GraphicEffect {
 public:
  Dissolve() : GraphicEffect(PixelEffectType::Dissolve) {}

  float amount = 0;  // from 0 (fully visible) to 1 (invisible)
  float edgeWidth = 0.2f;
  Color edgeColor{1, 0.75f, 0.3f, 1};
  // This sprite determines in which order the parts of the graphic disappear: first those where the sprite is
  // dark. By default, it contains soft clouds. To make the edges flicker, animate noiseOffset.
  SpriteRef noise;
  Vec2 noiseScale{1, 1}, noiseOffset{0, 0};
  FIELDS(amount, edgeWidth, edgeColor, noise, noiseScale, noiseOffset)

 private:
  void OnCreate() override;
  void Write(PixelEffectParameters& parameters, Vec2 graphicSize) const override;
  const Texture* AdditionalShaderTexture() const override;
};

}  // namespace Engine
