#pragma once

#include "museum/modelling/model/VantorelModelFile.h"

namespace Vantorel::Modelling {

// Settings of a flat floor that consists of square tiles, 1 unit wide. Its positions are in world
// coordinates.
struct FloorSettings {
  std::vector<Vec3> Boundary;  // the outline; its first point determines the height
  bool Checkerboard = false;   // puts every other tile into submesh 1, so that it can have another material
  // If true, only one tile of the floor is built, which ClipTile selects. If ClipTile is at (x, z), the
  // tile's centre is at (floor(x) + 1, floor(z) + 1). Here, both positions are relative to the floor's node.
  bool EnableClip = false;
  Vec3 ClipTile{0};
  FIELDS(Boundary, Checkerboard, EnableClip, ClipTile)

  bool operator==(const FloorSettings&) const = default;

  // Spare: not called in this repository, but code outside it may use this function.

  // Returns whether the point lies inside the outline, seen from above.
  bool IsPointInside(Vec3 point) const;
};

// Builds the floor for a node at the given world position.
VantorelModelFile BuildFloorModel(const FloorSettings& floor, Vec3 nodePosition);

}  // namespace Vantorel::Modelling
