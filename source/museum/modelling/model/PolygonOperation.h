#pragma once

#include "museum/modelling/model/MeshData.h"

namespace Vantorel::Modelling {

// A closed outline filled with triangles that face upwards: a tread, the top of a wall, a floor.
struct PolygonOperation {
  uint32_t Id = 0, Order = 0;  // for authoring tools
  bool Tiled = false;     // flat at the first point's height, and cut into unit squares round whole numbers
  int TileAlternate = 0;  // 1 and 2 keep the two halves of a checkerboard
  std::vector<SmoothingContribution> SmoothingY;  // for each point, unless it is tiled
  std::vector<Vec3> Boundary;
  bool SingleTile = false;  // only the tile round the next whole numbers above SingleTileCoord
  Vec3 SingleTileCoord{0};
  bool IsAutoCap = false;       // for authoring tools
  std::vector<Vec2> CustomUvs;  // for the first points; when tiled, for the first vertices
  int ForceSubmesh = -1;
  FIELDS(Id, Order, Tiled, TileAlternate, SmoothingY, Boundary, SingleTile, SingleTileCoord, IsAutoCap,
         CustomUvs, ForceSubmesh)

  // These throw ModelError.
  MeshData BuildMesh() const { return Tiled ? CreateTiledMesh() : CreateMesh(); }
  MeshData CreateMesh() const;
  MeshData CreateTiledMesh() const;
};

}  // namespace Vantorel::Modelling
