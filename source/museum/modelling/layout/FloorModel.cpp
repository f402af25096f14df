#include "museum/modelling/layout/FloorModel.h"

#include "museum/modelling/layout/ModelDraft.h"

namespace Vantorel::Modelling {

bool FloorSettings::IsPointInside(Vec3 point) const {
  bool isInside = false;
  for (size_t i = 0; i < Boundary.size(); ++i) {
    const Vec3 a = Boundary[i], b = Boundary[(i + 1) % Boundary.size()];
    const bool passes = (a.z < point.z) != (b.z < point.z);
    if (passes && Engine::Mix(a.x, b.x, (point.z - a.z) / (b.z - a.z)) < point.x) isInside = !isInside;
  }
  return isInside;
}

VantorelModelFile FloorModel(const FloorSettings& floor, Vec3 position) {
  VantorelModelFile model;
  if (floor.Boundary.empty()) return model;
  for (int submesh = 0; submesh < (floor.Checkerboard ? 2 : 1); ++submesh) {
    PolygonOperation& tiles = AddTop(model, Moved(floor.Boundary, -position));
    tiles.Tiled = true;
    tiles.TileAlternate = floor.Checkerboard ? submesh + 1 : 0;
    tiles.SingleTile = floor.EnableClip;
    tiles.SingleTileCoord = floor.ClipTile - position;
    tiles.ForceSubmesh = submesh;
  }
  return model;
}

}  // namespace Vantorel::Modelling
