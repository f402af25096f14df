#pragma once

#include <optional>
#include <vector>

#include "engine/base/Fields.h"

namespace Vantorel::Modelling {

// Settings that straight and curved walls have in common. A wall consists of two sides, which are separate
// models with half of the depth each.
struct WallSettings {
  float Height = 0, Depth = 0;
  float TopCrop = 0, BottomCrop = 0;  // fractions of the height that are left out
  bool HasBaseboard = false;
  float BaseboardHeight = 0, BaseboardDepth = 0;
  bool HasHeader = false;
  float HeaderHeight = 0, HeaderDepth = 0;
  bool CloseEnds = false;
  bool Backface = false;  // builds the back side of the wall instead of the front
  // Mitres: how the ends of a straight wall are slanted where it meets another wall in a corner. The wall
  // runs along the x axis of its node. Bottom is for the end with the smaller x, and Top for the other end.
  // The value 1 makes the front side longer and the back side shorter, -1 does the opposite, and 0 means that
  // the end isn't slanted.
  int Top = 0, Bottom = 0;
  // Cuts the wall down to CutawayFinalHeight, so that the player can see the room behind it.
  bool Cutaway = false;
  float CutawayFinalHeight = 0.35f;
  FIELDS(Height, Depth, TopCrop, BottomCrop, HasBaseboard, BaseboardHeight, BaseboardDepth, HasHeader,
         HeaderHeight, HeaderDepth, CloseEnds, Backface, Top, Bottom, Cutaway, CutawayFinalHeight)

  bool operator==(const WallSettings&) const = default;
};

// A horizontal band of the wall's surface: the baseboard, the face with the wallpaper, or the header at the
// top.
struct WallStrip {
  float bottom, height;
  float distance;                     // distance from the wall's centre line; negative on the back side
  float bottomTextureV, topTextureV;  // texture coordinates of the lower and the upper edge
};

// The cross-section of a straight or curved wall.
struct WallShape {
  static constexpr int kTopSubmesh = 1;

  WallStrip face;
  std::optional<WallStrip> header, baseboard;
  float top;
  float textureVAtFrontOfBaseboard, textureVAtBackOfBaseboard;  // texture coordinates on top of the baseboard

  // Returns nullopt if the wall can't be built, for example because cropping puts its top below its bottom.
  static std::optional<WallShape> FromSettings(const WallSettings& wall);

  // Return the horizontal strips of the wall's surface. `Strips` returns the face (the part with the
  // wallpaper) first, then the header above it and the baseboard below it, if the wall has them.
  std::vector<WallStrip> Strips() const;
  std::vector<WallStrip> StripsInReverseOrder() const;
  float DistanceOfTopFromCentreLine() const { return header.value_or(face).distance; }
};

}  // namespace Vantorel::Modelling
