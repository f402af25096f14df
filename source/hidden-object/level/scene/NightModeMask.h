#pragma once

#include "engine/canvas/Image.h"
#include "hidden-object/level/LevelPart.h"

namespace HiddenObject {

// Covers its rectangle with darkness, except for a round light that follows the finger. The sprite shows
// the light in the middle of a dark square. The rest of the rectangle gets the colour of the sprite's corner,
// so the edges of the sprite must be completely dark.
class NightModeMask : public Engine::Graphic, protected LevelPart {
 public:
  Engine::SpriteRef sprite;
  float lightSize = 600;
  bool movesWhileZoomed = false;
  FIELDS_OF(Graphic, sprite, lightSize, movesWhileZoomed)

  Engine::Vec2 LightScreenPosition() const { return Self().ToScreen().Apply(lightPosition_); }

 private:
  void OnFrame() override;
  void BuildQuads(Engine::QuadList& quads) override;
  const Engine::Texture* GetTexture() const override { return sprite->texture.get(); }

  Engine::Vec2 lightPosition_{0, 0};
};

}  // namespace HiddenObject
