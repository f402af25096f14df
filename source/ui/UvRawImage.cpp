/*
 * Maps a part of a texture onto the image's corners and draws it once or several times side by
 * side. UpdateUvs only stores the coordinates, which BuildQuads applies to each copy.
 */
#include "ui/UvRawImage.h"

namespace Zelbrook::Utils::inline Behaviours {

using namespace Engine;

void UvRawImage::UpdateUvs(bool rotated, float width, float height, float xPosition, float yPosition) {
  // For a part of 0.5 by 0.25 in the top left corner, the centre is (0.25, 0.875), because y is
  // turned to count from the bottom.
  const Vec2 size(width, height), centre(xPosition + width / 2, 1 - yPosition - height / 2);
  constexpr std::array<Vec2, 4> corners{{{-0.5f, -0.5f}, {-0.5f, 0.5f}, {0.5f, 0.5f}, {0.5f, -0.5f}}};
  for (size_t i = 0; i < corners.size(); ++i) {
    uvs_[i] = centre + (rotated ? RotateUv(corners[i]) : corners[i]) * size;
  }
  MarkChanged();
}

void UvRawImage::RepeatHorizontally(int copies) {
  // At least 1, because BuildQuads divides by it.
  copies_ = std::max(copies, 1);
  MarkChanged();
}

void UvRawImage::BuildQuads(QuadList& quads) {
  if (!texture) return;
  Rect place = Self().LocalRect();
  place.width /= static_cast<float>(copies_);
  for (int copy = 0; copy < copies_; ++copy, place.x += place.width) {
    Quad quad = Quad::Of(place, {}, color);
    for (size_t i = 0; i < uvs_.size(); ++i) quad.corners[i].uv = {uvs_[i].x, 1 - uvs_[i].y};
    quads.push_back(quad);
  }
}

}  // namespace Zelbrook::Utils::inline Behaviours
