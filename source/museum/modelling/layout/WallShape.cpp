#include "museum/modelling/layout/WallShape.h"

namespace Vantorel::Modelling {
namespace {

// The front of the baseboard uses this fraction of the baseboard's part of the texture, and its top uses the
// rest.
constexpr float kBaseboardFrontFraction = 0.8f;

float TextureVAt(const WallSettings& wall, float height) {
  return wall.Height == 0 ? 0 : height / wall.Height;
}

// Returns how far a part of the wall's surface is from the wall's centre line. `protrusion` is how far this
// part, such as the baseboard, stands out from the wall. The distance is positive on the front side of the
// wall, and negative on its back side.
float DistanceFromCentre(const WallSettings& wall, float protrusion) {
  const float side = wall.Backface ? -1 : 1;
  const float faceDistance = side * wall.Depth / 2;
  return faceDistance + side * protrusion;
}

float TextureVAtFrontOfBaseboard(const WallSettings& wall) {
  return kBaseboardFrontFraction * TextureVAt(wall, wall.BaseboardHeight);
}

// Returns the part of the baseboard that is visible if the wall begins at the height `wallBottom`.
std::optional<WallStrip> VisibleBaseboard(const WallSettings& wall, float wallBottom) {
  if (!wall.HasBaseboard || wall.BaseboardHeight < wallBottom) return std::nullopt;
  return WallStrip{.bottom = wallBottom,
                   .height = wall.BaseboardHeight - wallBottom,
                   .distance = DistanceFromCentre(wall, wall.BaseboardDepth),
                   .bottomTextureV = kBaseboardFrontFraction * wall.BottomCrop,
                   .topTextureV = TextureVAtFrontOfBaseboard(wall)};
}

// The header is a strip along the top of the wall. Returns the part of it that is visible if the wall ends at
// the height `wallTop`.
std::optional<WallStrip> VisibleHeader(const WallSettings& wall, float wallTop, float fractionMissingAtTop) {
  const float visibleHeight = wall.HeaderHeight - fractionMissingAtTop * wall.Height;
  if (!wall.HasHeader || visibleHeight < 0) return std::nullopt;
  const float bottom = wallTop - visibleHeight;
  return WallStrip{.bottom = bottom,
                   .height = visibleHeight,
                   .distance = DistanceFromCentre(wall, wall.HeaderDepth),
                   .bottomTextureV = TextureVAt(wall, bottom),
                   .topTextureV = TextureVAt(wall, wallTop)};
}

WallStrip FaceBetween(const WallSettings& wall, float bottom, float top) {
  return {.bottom = bottom,
          .height = top - bottom,
          .distance = DistanceFromCentre(wall, 0),
          .bottomTextureV = TextureVAt(wall, bottom),
          .topTextureV = TextureVAt(wall, top)};
}

// A wall that would hide a room from the player is built only up to a low height.
float FractionMissingAtTop(const WallSettings& wall) {
  const bool isLoweredToShowRoom = wall.Cutaway;
  return isLoweredToShowRoom ? 1 - wall.CutawayFinalHeight / wall.Height : wall.TopCrop;
}

WallShape ShapeBetween(const WallSettings& wall, float bottom, float top, float fractionMissingAtTop) {
  const std::optional<WallStrip> baseboard = VisibleBaseboard(wall, bottom);
  const std::optional<WallStrip> header = VisibleHeader(wall, top, fractionMissingAtTop);
  const float faceBottom = baseboard ? wall.BaseboardHeight : bottom, faceTop = header ? header->bottom : top;
  return {.face = FaceBetween(wall, faceBottom, faceTop),
          .header = header,
          .baseboard = baseboard,
          .top = top,
          .textureVAtFrontOfBaseboard = TextureVAtFrontOfBaseboard(wall),
          .textureVAtBackOfBaseboard = TextureVAt(wall, wall.BaseboardHeight)};
}

}  // namespace

std::optional<WallShape> WallShape::FromSettings(const WallSettings& wall) {
  const bool isLoweredToShowRoom = wall.Cutaway;
  if (isLoweredToShowRoom && wall.Height == 0) return std::nullopt;
  const float fractionMissingAtTop = FractionMissingAtTop(wall);
  const float top = wall.Height * (1 - fractionMissingAtTop), bottom = wall.Height * wall.BottomCrop;
  const bool isNothingLeft = top < bottom;
  if (isNothingLeft) return std::nullopt;
  return ShapeBetween(wall, bottom, top, fractionMissingAtTop);
}

std::vector<WallStrip> WallShape::Strips() const {
  std::vector<WallStrip> strips{face};
  if (header) strips.push_back(*header);
  if (baseboard) strips.push_back(*baseboard);
  return strips;
}

std::vector<WallStrip> WallShape::StripsInReverseOrder() const {
  std::vector<WallStrip> strips = Strips();
  std::ranges::reverse(strips);
  return strips;
}

}  // namespace Vantorel::Modelling
