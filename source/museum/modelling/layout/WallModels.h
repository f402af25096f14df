#pragma once

#include <numbers>

#include "museum/modelling/layout/WallShape.h"
#include "museum/modelling/model/VantorelModelFile.h"

namespace Vantorel::Modelling {

// The wallpaper is submesh 0 of a wall and its cap submesh 1. Walls are made for the museum's camera, which
// looks along (1, -1, 1): paper that it could only see from behind lies sideways.

// A wall along x with its face towards -z, to stand unturned or turned by 90 degrees. Its back has no face.
struct StraightWallSettings : WallSettings {
  float Width = 1, XOffset = 0;  // its length, and where its middle is
  bool FlipUvX = false;
  FIELDS_OF(WallSettings, Width, XOffset, FlipUvX)

  bool operator==(const StraightWallSettings&) const = default;
};

// The paper goes by the wall's place in the world, and so runs on from one wall to the next.
VantorelModelFile StraightWallModel(const StraightWallSettings& wall, Vec3 position, Engine::Quat rotation);

// An unturned wall round the origin: angle 0 is at -x and a quarter turn at -z. The camera sees the outside
// from -45 to 135 degrees, and the inside, which is the Backface, along the other half.
struct CurvedWallSettings : WallSettings {
  float Radius = 3;
  float MinAngle = 0, MaxAngle = std::numbers::pi_v<float>;  // in radians
  int Sections = 8;
  float TextureRepeat = 1;  // along the whole arc
  FIELDS_OF(WallSettings, Radius, MinAngle, MaxAngle, Sections, TextureRepeat)

  bool operator==(const CurvedWallSettings&) const = default;
};

VantorelModelFile CurvedWallModel(const CurvedWallSettings& wall);

}  // namespace Vantorel::Modelling
