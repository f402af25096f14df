#include "engine/canvas/RawImage.h"

namespace Engine {

void RawImage::SetTexture(std::shared_ptr<Texture> newTexture) {
  if (texture == newTexture) return;
  texture = std::move(newTexture);
  MarkChanged();
}

void RawImage::SetUv(const Rect& newUv) {
  if (uv == newUv) return;
  uv = newUv;
  MarkChanged();
}

// The `uv` field is measured from the bottom of the texture, but texture coordinates are measured from the
// top.
void RawImage::BuildQuads(QuadList& quads) {
  if (texture)
    quads.push_back(Quad::Of(Self().LocalRect(), {uv.x, 1 - uv.Top(), uv.width, uv.height}, color));
}

const Texture* RawImage::GetTexture() const {
  return texture.get();
}

}  // namespace Engine
