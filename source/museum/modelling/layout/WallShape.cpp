#include "museum/modelling/layout/WallShape.h"

namespace Vantorel::Modelling {
namespace {

// The front of the baseboard uses this fraction of the baseboard's part of the texture, and its top uses the
// rest.
constexpr float kBaseboardFrontFraction = 0.8f;

}  // namespace

std::optional<WallShape> WallShape::Of(const WallSettings& wall) {
  if (wall.Cutaway && wall.Height == 0) return std::nullopt;
  const float fractionMissingAtTop = wall.Cutaway ? 1 - wall.CutawayFinalHeight / wall.Height : wall.TopCrop;
  const float top = wall.Height * (1 - fractionMissingAtTop), bottom = wall.Height * wall.BottomCrop;
  if (top < bottom) return std::nullopt;

  const auto textureVAt = [&](float y) { return wall.Height == 0 ? 0 : y / wall.Height; };
  const float faceSide = wall.Backface ? -1 : 1;
  const float faceDistance = faceSide * wall.Depth / 2;
  WallShape shape{.top = top,
                  .textureVAtFrontOfBaseboard = kBaseboardFrontFraction * textureVAt(wall.BaseboardHeight),
                  .textureVAtBackOfBaseboard = textureVAt(wall.BaseboardHeight)};
  float faceBottom = bottom, faceTop = top;
  if (wall.HasBaseboard && wall.BaseboardHeight >= bottom) {
    faceBottom = wall.BaseboardHeight;
    shape.baseboard = {.bottom = bottom,
                       .height = faceBottom - bottom,
                       .distance = faceDistance + faceSide * wall.BaseboardDepth,
                       .bottomTextureV = kBaseboardFrontFraction * wall.BottomCrop,
                       .topTextureV = shape.textureVAtFrontOfBaseboard};
  }
  const float visibleHeaderHeight = wall.HeaderHeight - fractionMissingAtTop * wall.Height;
  if (wall.HasHeader && visibleHeaderHeight >= 0) {
    faceTop = top - visibleHeaderHeight;
    shape.header = {.bottom = faceTop,
                    .height = visibleHeaderHeight,
                    .distance = faceDistance + faceSide * wall.HeaderDepth,
                    .bottomTextureV = textureVAt(faceTop),
                    .topTextureV = textureVAt(top)};
  }
  shape.face = {faceBottom, faceTop - faceBottom, faceDistance, textureVAt(faceBottom), textureVAt(faceTop)};
  return shape;
}

std::vector<WallStrip> WallShape::Strips() const {
  std::vector<WallStrip> strips{face};
  if (header) strips.push_back(*header);
  if (baseboard) strips.push_back(*baseboard);
  return strips;
}

std::vector<WallStrip> WallShape::StripsOfWallEnds() const {
  std::vector<WallStrip> strips = Strips();
  std::ranges::reverse(strips);
  return strips;
}

}  // namespace Vantorel::Modelling
