#pragma once

#include "engine/canvas/Image.h"
#include "hidden-object/level/LevelPart.h"

namespace HiddenObject {

// Darkness all over its rectangle, but for a light that follows the finger. The
// sprite is the square about the light, and wholly dark at its edges.
class NightModeMask : public Engine::Graphic, protected LevelPart {
 public:
  Engine::SpriteRef sprite;
  float lightSize = 600;
  bool movesWhileZoomed = false;
  FIELDS_OF(Graphic, sprite, lightSize, movesWhileZoomed)

  Engine::Vec2 LightOnScreen() const { return Self().ToScreen().Apply(light_); }

 private:
  void OnFrame() override;
  void BuildQuads(Engine::QuadList& quads) override;
  const Engine::Texture* GetTexture() const override { return sprite->texture.get(); }

  Engine::Vec2 light_{0, 0};
};

}  // namespace HiddenObject
