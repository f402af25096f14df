#pragma once

#include "engine/canvas/Graphic.h"
#include "engine/render/Sprite.h"

namespace Engine {

// Draws a texture, or a part of it, in its rectangle. Without a texture, it draws nothing.
class RawImage : public Graphic {
 public:
  std::shared_ptr<Texture> texture;
  // The visible part of the texture, as fractions of its width and height from the bottom left. A negative
  // width or height mirrors it.
  Rect uv{0, 0, 1, 1};
  FIELDS_OF(Graphic, texture, uv)

  void SetTexture(std::shared_ptr<Texture> texture);
  void SetUv(const Rect& uv);

 protected:
  void BuildQuads(QuadList& quads) override;
  const Texture* GetTexture() const override;
};

}  // namespace Engine
