#pragma once

#include <vector>

#include "engine/render/MeshShape.h"

namespace Engine {

// The size of the characters for whom paths are computed. All characters count as equally large.
struct Walker {
  float radius = 0.25f, height = 1.6f;
  float step = 0.3f;  // the height of the highest step that they can climb
};

struct GroundTriangle {
  std::array<Vec3, 3> corners;
  bool isWalkable;
};

// The floors and walls from which a Ground is computed.
struct GroundPlan {
  using Triangle = GroundTriangle;
  std::vector<Triangle> triangles;

  // Adds a floor or stairs. Characters can walk on all parts that face upwards and aren't too steep.
  void AddFloor(const MeshShape& shape, const Mat4& transform = Mat4(1));
  // Adds a wall or another obstacle. Characters can't walk on it, and can pass it only if it is above their
  // heads.
  void AddWall(const MeshShape& shape, const Mat4& transform = Mat4(1));
};

// A square part of a floor, which consists of small cells. If there are floors above each other, each storey
// has patches of its own.
struct GroundPatch {
  glm::ivec2 gridPosition;  // index of the patch along x and z
  int storey;
  int lowest, highest;  // in multiples of Ground::kCellHeight
  // Each list has one value per cell, in rows along the x axis.
  std::vector<uint8_t> heights;  // height above `lowest`
  std::vector<uint8_t> areas;    // 0 where characters can't stand
  std::vector<uint8_t> links;    // bits for the neighbours that can be reached

  Box Bounds() const;
  // Returns the centre of a cell, at the height of the floor.
  Vec3 CellCentre(int cell) const;
  // Returns the height of the floor at a position that characters can reach.
  float HeightAt(Vec3 position) const;
};

// The places where a character can stand if there are no obstacles. They are stored in patches. The
// constructor takes some time, and can be called on any thread.
struct Ground {
  static constexpr float kCellSize = 0.125f, kCellHeight = 0.025f;
  static constexpr int kPatchCells = 48;
  static constexpr float kPatchSize = kPatchCells * kCellSize;

  using Patch = GroundPatch;

  Ground() = default;
  explicit Ground(const GroundPlan& plan, const Walker& walker = {});

  Walker walker;
  std::vector<Patch> patches;
};

}  // namespace Engine
