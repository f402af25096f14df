#pragma once

#include "museum/modelling/model/VantorelModelFile.h"

namespace Vantorel::Modelling {

// A flat floor of unit tiles. Its places are places in the world.
struct FloorSettings {
  std::vector<Vec3> Boundary;  // at the height of the first point
  bool Checkerboard = false;   // every other tile is in submesh 1
  bool EnableClip = false;     // only the tile round the next whole numbers above ClipTile
  Vec3 ClipTile{0};
  FIELDS(Boundary, Checkerboard, EnableClip, ClipTile)

  bool operator==(const FloorSettings&) const = default;

  // Spare: nothing calls these at present.
  // Seen from above.
  bool IsPointInside(Vec3 point) const;
};

// For a node that stands at that position.
VantorelModelFile FloorModel(const FloorSettings& floor, Vec3 position);

}  // namespace Vantorel::Modelling
