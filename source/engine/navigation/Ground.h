#pragma once

#include <vector>

#include "engine/render/MeshShape.h"

namespace Engine {

// The size of all who walk.
struct Walker {
  float radius = 0.25f, height = 1.6f;
  float step = 0.3f;  // the highest that they climb
};

// The triangles from which the ground is found.
struct GroundPlan {
  struct Triangle {
    std::array<Vec3, 3> corners;
    bool isWalkable;
  };
  std::vector<Triangle> triangles;

  // Walked on wherever it faces upwards and is not too steep; stairs are floors too.
  void AddFloor(const MeshShape& shape, const Mat4& place = Mat4(1));
  // Never walked on, and in the way unless it is above the walker's head.
  void AddWall(const MeshShape& shape, const Mat4& place = Mat4(1));
};

// Where a walker can stand while there are no obstacles, as square patches of small cells. Making it takes a
// while and is safe on any thread.
struct Ground {
  static constexpr float kCellSize = 0.125f, kCellHeight = 0.025f;
  static constexpr int kPatchCells = 48;
  static constexpr float kPatchSize = kPatchCells * kCellSize;

  // Where floors lie above each other, there is a patch for each storey.
  struct Patch {
    glm::ivec2 place;  // along x and z, in patches
    int storey;
    int lowest, highest;  // in cell heights
    // For each cell, row by row along x.
    std::vector<uint8_t> heights;  // above the lowest
    std::vector<uint8_t> areas;    // 0 where nobody can stand
    std::vector<uint8_t> links;    // to its neighbours

    Box Bounds() const;
    // The middle of a cell, on the floor.
    Vec3 CellCentre(int cell) const;
    // The floor's height at a place that can be walked to.
    float HeightAt(Vec3 place) const;
  };

  Ground() = default;
  explicit Ground(const GroundPlan& plan, const Walker& walker = {});

  Walker walker;
  std::vector<Patch> patches;
};

}  // namespace Engine
