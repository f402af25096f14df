#pragma once

#include "museum/modelling/model/MeshData.h"

namespace Vantorel::Modelling {

// Fills a closed outline with triangles that face upwards, for example the tread of a step, the top of a wall
// or a floor.
struct PolygonOperation {
  uint32_t Id = 0, Order = 0;  // for authoring tools
  // If true, the polygon is flat, at the height of its first point, and consists of square tiles. Each tile
  // is 1 unit wide, and its centre has integer coordinates.
  bool Tiled = false;
  int TileAlternate = 0;  // 0 keeps all tiles; 1 and 2 keep one half of a checkerboard each
  std::vector<SmoothingContribution> SmoothingY;  // one for each point of Boundary; not needed if Tiled
  std::vector<Vec3> Boundary;
  // If true, only one tile is built, which SingleTileCoord selects. If (x, z) is this position, the tile's
  // centre is at (floor(x) + 1, floor(z) + 1).
  bool SingleTile = false;
  Vec3 SingleTileCoord{0};
  bool IsAutoCap = false;  // for authoring tools
  // Texture coordinates that replace the computed ones. The first one is for the first point of Boundary or,
  // if Tiled is true, for the first vertex of the mesh, and so on. If the list is too short for all points or
  // vertices, the remaining ones keep their computed coordinates.
  std::vector<Vec2> CustomUvs;
  int ForceSubmesh = -1;
  FIELDS(Id, Order, Tiled, TileAlternate, SmoothingY, Boundary, SingleTile, SingleTileCoord, IsAutoCap,
         CustomUvs, ForceSubmesh)

  // These functions throw ModelError if the polygon is invalid.
  MeshData BuildMesh() const { return Tiled ? CreateTiledMesh() : CreateMesh(); }
  MeshData CreateMesh() const;
  MeshData CreateTiledMesh() const;
};

}  // namespace Vantorel::Modelling
