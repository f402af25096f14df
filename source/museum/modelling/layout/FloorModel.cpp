/*
 * Turns floor settings into tiled polygons relative to the floor's node, one for each material.
 */
#include "museum/modelling/layout/FloorModel.h"

#include "museum/modelling/layout/ModelDraft.h"

namespace Vantorel::Modelling {
namespace {

// Each material gets a polygon with the full outline, and TileAlternate picks its tiles. On a
// checkerboard, material 0 gets the value 1 and material 1 gets 2. Otherwise 0 selects all tiles.
void AddTilesWithMaterial(int material, const FloorSettings& floor, Vec3 nodePosition,
                          VantorelModelFile& model) {
  constexpr int kAllTiles = 0;
  const int halfOfCheckerboard = material + 1;
  PolygonOperation& tiles = AddPolygon(model, Moved(floor.Boundary, -nodePosition));
  tiles.Tiled = true;
  tiles.ForceSubmesh = material;
  tiles.TileAlternate = floor.Checkerboard ? halfOfCheckerboard : kAllTiles;
  tiles.SingleTile = floor.EnableClip;
  tiles.SingleTileCoord = floor.ClipTile - nodePosition;
}

}  // namespace

// A ray from the point towards -x crosses the outline an odd number of times if the point is inside.
bool FloorSettings::IsPointInside(Vec3 point) const {
  bool isInside = false;
  for (size_t i = 0; i < Boundary.size(); ++i) {
    const Vec3 start = Boundary[i], end = Boundary[(i + 1) % Boundary.size()];
    // Edges parallel to x fail this test, which also keeps the division below from dividing by
    // zero. A corner exactly at point.z counts as not below it for both of its edges.
    const bool edgePassesPoint = (start.z < point.z) != (end.z < point.z);
    if (!edgePassesPoint) continue;
    const float crossingX = Engine::Mix(start.x, end.x, (point.z - start.z) / (end.z - start.z));
    if (crossingX < point.x) isInside = !isInside;
  }
  return isInside;
}

VantorelModelFile BuildFloorModel(const FloorSettings& floor, Vec3 nodePosition) {
  VantorelModelFile model;
  if (floor.Boundary.empty()) return model;
  const int materialCount = floor.Checkerboard ? 2 : 1;
  for (int material = 0; material < materialCount; ++material)
    AddTilesWithMaterial(material, floor, nodePosition, model);
  return model;
}

}  // namespace Vantorel::Modelling
