#pragma once

#include <numbers>

#include "museum/modelling/layout/WallShape.h"
#include "museum/modelling/model/VantorelModelFile.h"

namespace Vantorel::Modelling {

// In the models of walls, submesh 0 contains the sides of the wall, and submesh 1 contains its top. So the
// top can have another material than the wallpaper.

// A straight wall along the x axis, with its front towards -z. Its node must be unrotated or rotated by 90
// degrees, so that the front faces the museum's camera, which looks along (1, -1, 1). If
// WallSettings::Backface is true, the back side is built instead of the front. It has no wallpaper.
struct StraightWallSettings : WallSettings {
  float Width = 1, XOffset = 0;  // the wall's length, and the x coordinate of its middle
  bool FlipUvX = false;
  FIELDS_OF(WallSettings, Width, XOffset, FlipUvX)

  bool operator==(const StraightWallSettings&) const = default;
};

// Builds the wall for a node at the given world position. The wallpaper's pattern depends on this position,
// so it continues from one wall to the next.
VantorelModelFile BuildStraightWallModel(const StraightWallSettings& wall, Vec3 position,
                                         Engine::Quat rotation);

// A wall along an arc around the origin of its node, which must be unrotated. The angle 0 is at -x, and
// angles grow towards -z.
// The museum's camera always looks in the same direction. It sees the outside of the wall at angles between
// -45 and 135 degrees, and the inside in the other half of the circle. To build the inside, set
// WallSettings::Backface to true.
struct CurvedWallSettings : WallSettings {
  float Radius = 3;
  float MinAngle = 0, MaxAngle = std::numbers::pi_v<float>;  // in radians
  int Sections = 8;
  float TextureRepeat = 1;  // how often the texture repeats along the whole arc
  FIELDS_OF(WallSettings, Radius, MinAngle, MaxAngle, Sections, TextureRepeat)

  bool operator==(const CurvedWallSettings&) const = default;
};

VantorelModelFile BuildCurvedWallModel(const CurvedWallSettings& wall);

}  // namespace Vantorel::Modelling
