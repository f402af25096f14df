#pragma once

#include "engine/canvas/Graphic.h"
#include "engine/render/Sprite.h"

namespace Engine {

// Draws a texture, or a part of it, over its rectangle; nothing without a texture.
class RawImage : public Graphic {
 public:
  std::shared_ptr<Texture> texture;
  // The part that is shown, as shares of the texture from its bottom left. A negative width or height mirrors
  // it.
  Rect uv{0, 0, 1, 1};
  FIELDS_OF(Graphic, texture, uv)

  void SetTexture(std::shared_ptr<Texture> texture);
  void SetUv(const Rect& uv);

 protected:
  void BuildQuads(QuadList& quads) override;
  const Texture* GetTexture() const override;
};

}  // namespace Engine
