#include "engine/navigation/Ground.h"

#include <recastnavigation/Recast.h>

#include <glm/gtc/type_ptr.hpp>

namespace Engine {
namespace {

// Minimum y of the normal of a walkable floor, for slopes of up to 45 degrees.
constexpr float kMinFloorNormalY = 0.7f;
constexpr int kHeightWithoutFloor = 0xff;  // the height value of cells where characters can't stand

// The polygons of the navigation mesh are flat. To make them follow stairs, the floor is divided into areas
// by its height (bands): a polygon lies within one area, so the stairs consist of several polygons.
constexpr int kCellsPerHeightBand = 20, kHeightBandCount = 60;

using Triangles = std::vector<const GroundPlan::Triangle*>;
using TrianglesByPatch = std::map<std::pair<int, int>, Triangles>;

template <class T>
using Owned = std::unique_ptr<T, void (*)(T*)>;

void AddTriangles(GroundPlan& plan, const MeshShape& shape, const Mat4& transform, bool isFloor) {
  const bool isMirrored = glm::determinant(transform) < 0;
  const float normalSign = isMirrored ? -1 : 1;
  for (const auto& indices : shape.submeshes) {
    for (size_t i = 0; i + 2 < indices.size(); i += 3) {
      const auto corner = [&](size_t k) {
        return TransformPoint(transform, shape.positions[indices[i + k]]);
      };
      const Vec3 a = corner(0), b = corner(1), c = corner(2);
      const Vec3 normal = DirectionOf(glm::cross(DirectionOf(b - a), DirectionOf(c - a)));
      const bool isWalkable = isFloor && normalSign * normal.y > kMinFloorNormalY;
      plan.triangles.push_back({{a, b, c}, isWalkable});
    }
  }
}

TrianglesByPatch SortIntoPatches(const GroundPlan& plan, float margin) {
  TrianglesByPatch trianglesByPatch;
  for (const GroundPlan::Triangle& triangle : plan.triangles) {
    const Box box = Box::Around(triangle.corners);
    const glm::ivec3 firstPatch = glm::floor((box.min - margin) / Ground::kPatchSize);
    const glm::ivec3 lastPatch = glm::floor((box.max + margin) / Ground::kPatchSize);
    for (int x = firstPatch.x; x <= lastPatch.x; ++x) {
      for (int z = firstPatch.z; z <= lastPatch.z; ++z) trianglesByPatch[{x, z}].push_back(&triangle);
    }
  }
  return trianglesByPatch;
}

// Finds the places where characters can walk, for one square of the ground at a time. The result is a
// GroundPatch for each storey: a grid of small cells with the height of the floor. Integer members of this
// class, such as walkerRadius_, are lengths in cells.
class GroundPatchBuilder {
 public:
  explicit GroundPatchBuilder(const Walker& walker)
      : walkerRadius_(static_cast<int>(std::ceil(walker.radius / Ground::kCellSize))),
        walkerHeight_(RoundToInt(walker.height / Ground::kCellHeight)),
        maxStepHeight_(RoundToInt(walker.step / Ground::kCellHeight)),
        marginInCells_(walkerRadius_ + 2) {}

  float Margin() const { return static_cast<float>(marginInCells_) * Ground::kCellSize; }

  void AddPatchForEachStorey(glm::ivec2 gridPosition, const Triangles& triangles,
                             std::vector<Ground::Patch>& patches) {
    const Box box = BoxAround(triangles);
    const int bottomInCells = RoundToInt(box.min.y / Ground::kCellHeight) - kSpareCellsBelowFloors;
    const auto floors = FindWalkableFloors(gridPosition, triangles, bottomInCells, box.max.y);
    const bool hasFloor = floors->spanCount != 0;
    if (!hasFloor) return;
    Check(rcErodeWalkableArea(&context_, walkerRadius_, *floors));
    const auto storeys = SplitIntoStoreys(*floors);
    for (int storey = 0; storey < storeys->nlayers; ++storey)
      patches.push_back(ToPatch(storeys->layers[storey], gridPosition, storey, bottomInCells));
  }

 private:
  static constexpr int kSpareCellsBelowFloors = 2;

  static void Check(bool succeeded) {
    if (!succeeded) throw std::runtime_error("The floors are too complex to compute the ground");
  }

  Owned<rcCompactHeightfield> FindWalkableFloors(glm::ivec2 gridPosition, const Triangles& triangles,
                                                 int bottomInCells, float highestPoint) {
    const Owned<rcHeightfield> heightField(rcAllocHeightfield(), rcFreeHeightField);
    Owned<rcCompactHeightfield> floors(rcAllocCompactHeightfield(), rcFreeCompactHeightfield);
    CreateHeightField(gridPosition, bottomInCells, highestPoint, *heightField);
    AddToHeightField(triangles, *heightField);
    rcFilterWalkableLowHeightSpans(&context_, walkerHeight_, *heightField);
    Check(rcBuildCompactHeightfield(&context_, walkerHeight_, maxStepHeight_, *heightField, *floors));
    return floors;
  }

  Owned<rcHeightfieldLayerSet> SplitIntoStoreys(rcCompactHeightfield& floors) {
    Owned<rcHeightfieldLayerSet> storeys(rcAllocHeightfieldLayerSet(), rcFreeHeightfieldLayerSet);
    Check(rcBuildHeightfieldLayers(&context_, floors, marginInCells_, walkerHeight_, *storeys));
    return storeys;
  }

  static Box BoxAround(const Triangles& triangles) {
    Box box = Box::Around(triangles.front()->corners);
    for (const auto* triangle : triangles) box = box.Including(Box::Around(triangle->corners));
    return box;
  }

  // Creates an empty height field for one position of the grid, with a margin around it. Most floors are at
  // multiples of the cell height. The field starts half a cell above such a multiple, so that tiny rounding
  // errors can't put a floor into the next cell.
  void CreateHeightField(glm::ivec2 gridPosition, int bottomInCells, float highestPoint,
                         rcHeightfield& heightField) {
    constexpr float kHalfCellAgainstRoundingErrors = 0.5f, kSpareHeight = 1;
    const float bottom =
        (static_cast<float>(bottomInCells) + kHalfCellAgainstRoundingErrors) * Ground::kCellHeight;
    const float top = highestPoint + kSpareHeight;
    const Vec2 areaStart = Vec2(gridPosition) * Ground::kPatchSize - Margin(),
               areaEnd = areaStart + Ground::kPatchSize + 2 * Margin();
    const Vec3 lowCorner(areaStart.x, bottom, areaStart.y), highCorner(areaEnd.x, top, areaEnd.y);
    const int cells = Ground::kPatchCells + 2 * marginInCells_;
    Check(rcCreateHeightfield(&context_, heightField, cells, cells, glm::value_ptr(lowCorner),
                              glm::value_ptr(highCorner), Ground::kCellSize, Ground::kCellHeight));
  }

  void AddToHeightField(const Triangles& triangles, rcHeightfield& heightField) {
    for (const auto* triangle : triangles) {
      const auto& [a, b, c] = triangle->corners;
      Check(rcRasterizeTriangle(&context_, glm::value_ptr(a), glm::value_ptr(b), glm::value_ptr(c),
                                triangle->isWalkable ? RC_WALKABLE_AREA : RC_NULL_AREA, heightField));
    }
  }

  static Ground::Patch ToPatch(const rcHeightfieldLayer& layer, glm::ivec2 gridPosition, int storey,
                               int bottomInCells) {
    const auto copy = [&](const uint8_t* cells) {
      return std::vector(cells, cells + layer.width * layer.height);
    };
    Ground::Patch patch{gridPosition,
                        storey,
                        bottomInCells + layer.hmin,
                        bottomInCells + layer.hmax,
                        copy(layer.heights),
                        copy(layer.areas),
                        copy(layer.cons)};
    for (size_t i = 0; i < patch.areas.size(); ++i) {
      const int band = std::abs(patch.lowest + patch.heights[i]) / kCellsPerHeightBand % kHeightBandCount;
      if (patch.areas[i]) patch.areas[i] = static_cast<uint8_t>(1 + band);
    }
    return patch;
  }

  rcContext context_{false};
  int walkerRadius_, walkerHeight_, maxStepHeight_, marginInCells_;
};

}  // namespace

void GroundPlan::AddFloor(const MeshShape& shape, const Mat4& transform) {
  AddTriangles(*this, shape, transform, true);
}

void GroundPlan::AddWall(const MeshShape& shape, const Mat4& transform) {
  AddTriangles(*this, shape, transform, false);
}

Ground::Ground(const GroundPlan& plan, const Walker& walker) : walker(walker) {
  GroundPatchBuilder builder(walker);
  for (const auto& [gridPosition, triangles] : SortIntoPatches(plan, builder.Margin()))
    builder.AddPatchForEachStorey({gridPosition.first, gridPosition.second}, triangles, patches);
}

Box GroundPatch::Bounds() const {
  const Vec3 cell(Ground::kPatchSize, Ground::kCellHeight, Ground::kPatchSize);
  return {Vec3(gridPosition.x, lowest, gridPosition.y) * cell,
          Vec3(gridPosition.x + 1, highest, gridPosition.y + 1) * cell};
}

Vec3 GroundPatch::CellCentre(int cell) const {
  const glm::ivec2 cellInPatch(cell % Ground::kPatchCells, cell / Ground::kPatchCells);
  const glm::ivec2 cellInWorld = gridPosition * Ground::kPatchCells + cellInPatch;
  const Vec2 centre = (Vec2(cellInWorld) + 0.5f) * Ground::kCellSize;
  return {centre.x, static_cast<float>(lowest + heights[cell]) * Ground::kCellHeight, centre.y};
}

// The navigation mesh can extend a little beyond the cells where characters can stand. For a position there,
// this returns the position's own height, which is accurate enough.
float GroundPatch::HeightAt(Vec3 position) const {
  const glm::ivec2 inWorld = glm::floor(Vec2(position.x, position.z) / Ground::kCellSize);
  const glm::ivec2 inPatch =
      glm::clamp(inWorld - gridPosition * Ground::kPatchCells, 0, Ground::kPatchCells - 1);
  const int cell = inPatch.y * Ground::kPatchCells + inPatch.x;
  return heights[cell] == kHeightWithoutFloor ? position.y : CellCentre(cell).y;
}

}  // namespace Engine
