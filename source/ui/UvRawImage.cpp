#include "ui/UvRawImage.h"

namespace Zelbrook::Utils::inline Behaviours {

using namespace Engine;

void UvRawImage::SetTexture(std::shared_ptr<Texture> texture) {
  texture_ = std::move(texture);
  MarkChanged();
}

void UvRawImage::UpdateUvs(bool rotated, float width, float height, float xPosition, float yPosition) {
  const Vec2 size(width, height), centre(xPosition + width / 2, 1 - yPosition - height / 2);
  constexpr std::array<Vec2, 4> corners{{{-0.5f, -0.5f}, {-0.5f, 0.5f}, {0.5f, 0.5f}, {0.5f, -0.5f}}};
  for (size_t i = 0; i < corners.size(); ++i) {
    const Vec2 corner = corners[i];
    uvs_[i] = centre + (rotated ? RotateUv(corner) : corner) * size;
  }
  MarkChanged();
}

void UvRawImage::BuildQuads(QuadList& quads) {
  if (!texture_) return;
  Quad quad = Quad::Of(Self().LocalRect(), {0, 0, 1, 1}, color);
  for (size_t i = 0; i < uvs_.size(); ++i) quad.corners[i].uv = {uvs_[i].x, 1 - uvs_[i].y};
  quads.push_back(quad);
}

}  // namespace Zelbrook::Utils::inline Behaviours
