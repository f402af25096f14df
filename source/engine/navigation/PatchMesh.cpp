/*
 * Rebuilds the navigation polygons of one ground patch. The tile that the mesh holds at the
 * patch's grid position and storey is removed first. Then the cells under footprints are marked as
 * not walkable in a copy of the patch, Detour's builders turn the remaining cells into regions,
 * outlines and polygons, and these are added to the mesh as a new tile. The ground itself stays
 * unchanged, so a later call with other footprints starts from the full walkable area again.
 */
#include "engine/navigation/PatchMesh.h"

#include <recastnavigation/DetourNavMeshBuilder.h>
#include <recastnavigation/DetourTileCacheBuilder.h>

namespace Engine {
namespace {

// The distance, in cells, by which polygon edges may deviate from the outline of the walkable cells.
constexpr float kMaxOutlineError = 1.1f;
// A character's feet can be higher than the top of an obstacle. If the difference is larger than this, the
// obstacle belongs to a lower storey and doesn't block the character.
constexpr float kMaxTopBelowFeet = 0.05f;

// The intermediate results of Detour's builders. The allocator that has created their parts must also free
// them.
struct PatchPolygons {
  // Must be declared before the two pointers, because their initialisers already use it.
  dtTileCacheAlloc allocator;
  dtTileCacheContourSet* outlines = dtAllocTileCacheContourSet(&allocator);
  dtTileCachePolyMesh* polygons = dtAllocTileCachePolyMesh(&allocator);

  ~PatchPolygons() {
    dtFreeTileCacheContourSet(&allocator, outlines);
    dtFreeTileCachePolyMesh(&allocator, polygons);
  }

  // Creates the polygons for a patch. The patch is passed by value, because Detour's functions need pointers
  // to data that aren't const.
  bool Compute(Ground::Patch patch, int step) {
    // The first builder writes the region of each cell here, and the second one reads it to trace
    // the outlines.
    std::vector<uint8_t> regions(patch.areas.size());
    dtTileCacheLayerHeader header{.width = Ground::kPatchCells, .height = Ground::kPatchCells};
    dtTileCacheLayer layer{&header,       0, patch.heights.data(), patch.areas.data(), patch.links.data(),
                           regions.data()};
    // Each builder needs the result of the one before, so the chain stops at the first failure.
    return dtStatusSucceed(dtBuildTileCacheRegions(&allocator, layer, step)) &&
           dtStatusSucceed(dtBuildTileCacheContours(&allocator, layer, step, kMaxOutlineError, *outlines)) &&
           dtStatusSucceed(dtBuildTileCachePolyMesh(&allocator, *outlines, *polygons));
  }
};

Ground::Patch WithoutFootprints(Ground::Patch patch, std::span<const Footprint> footprints) {
  for (int cell = 0; cell < std::ssize(patch.areas) && !footprints.empty(); ++cell) {
    const auto covers = [feet = patch.CellCentre(cell)](const Footprint& print) {
      return print.Covers(feet);
    };
    if (std::ranges::any_of(footprints, covers)) patch.areas[cell] = DT_TILECACHE_NULL_AREA;
  }
  return patch;
}

bool AddTile(dtNavMesh& mesh, const dtTileCachePolyMesh& polygons, const Ground& ground, size_t index) {
  const Ground::Patch& patch = ground.patches[index];
  const auto [lowCorner, highCorner] = patch.Bounds();
  // A dtQueryFilter rejects polygons that share no flag with its include flags. With flags of 0,
  // searches would ignore the whole tile.
  constexpr uint16_t kIncludedInSearches = 1;
  const std::vector<uint16_t> flags(polygons.npolys, kIncludedInSearches);
  dtNavMeshCreateParams tile{.verts = polygons.verts,
                             .vertCount = polygons.nverts,
                             .polys = polygons.polys,
                             .polyFlags = flags.data(),
                             .polyAreas = polygons.areas,
                             .polyCount = polygons.npolys,
                             .nvp = DT_VERTS_PER_POLYGON,
                             .userId = static_cast<unsigned>(index),
                             .tileX = patch.gridPosition.x,
                             .tileY = patch.gridPosition.y,
                             .tileLayer = patch.storey,
                             .bmin = {lowCorner.x, lowCorner.y, lowCorner.z},
                             .bmax = {highCorner.x, highCorner.y, highCorner.z},
                             .walkableHeight = ground.walker.height,
                             .walkableRadius = ground.walker.radius,
                             .walkableClimb = ground.walker.step,
                             .cs = Ground::kCellSize,
                             .ch = Ground::kCellHeight};
  uint8_t* data = nullptr;
  int size = 0;
  if (!dtCreateNavMeshData(&tile, &data, &size)) return false;
  const bool isAdded = dtStatusSucceed(mesh.addTile(data, size, DT_TILE_FREE_DATA, 0, nullptr));
  // The mesh owns the data only after addTile has succeeded, and then frees it together with the
  // tile. After a failure it still belongs to this function.
  if (!isAdded) dtFree(data);
  return isAdded;
}

}  // namespace

// The obstacle grows by the walker's radius, so that Covers can treat the walker as a point. A
// pillar of radius 0.5 keeps the centre of a walker of radius 0.3 at a distance of more than 0.8.
Footprint::Footprint(const Obstacle& obstacle, const Walker& walker)
    : centre_(obstacle.centre),
      halfSize_(glm::abs(obstacle.size) / 2.f),
      inverseRotation_(FromYaw(-obstacle.yaw)),
      radius_(obstacle.radius + walker.radius) {
  const Box box = Box{-halfSize_, halfSize_}.Transformed(MakeTransform(centre_, FromYaw(obstacle.yaw)));
  // Feet below the obstacle are blocked too if the walker's body would reach into it. For an
  // obstacle from y = 0 to 1 and a walker of height 1.8, the blocked range is -1.8 to 1.05.
  bounds_ = {box.min - Vec3(radius_, walker.height, radius_),
             box.max + Vec3(radius_, kMaxTopBelowFeet, radius_)};
}

bool Footprint::Covers(Vec3 feet) const {
  if (!bounds_.Contains(feet)) return false;
  // In the obstacle's own axes, this is how far the feet are outside the box on each axis, and 0
  // inside. Height was settled by the bounds. With a radius of 0.8, feet that are 0.6 beyond two
  // adjacent sides are about 0.85 from the corner and thus not covered, which rounds the corners.
  const Vec3 beyond = glm::max(glm::abs(inverseRotation_ * (feet - centre_)) - halfSize_, 0.f);
  return std::hypot(beyond.x, beyond.z) <= radius_;
}

bool BuildPatchMesh(dtNavMesh& mesh, const Ground& ground, size_t index,
                    std::span<const Footprint> footprints) {
  const Ground::Patch& patch = ground.patches[index];
  // Detour refuses a tile where another one exists, so the old one must go first. If a later step
  // fails, the patch is left without polygons.
  mesh.removeTile(mesh.getTileRefAt(patch.gridPosition.x, patch.gridPosition.y, patch.storey), nullptr,
                  nullptr);
  PatchPolygons patchPolygons;
  if (!patchPolygons.Compute(WithoutFootprints(patch, footprints),
                             RoundToInt(ground.walker.step / Ground::kCellHeight)))
    return false;
  // A patch without any walkable cells counts as a success. It must not reach AddTile, because
  // dtCreateNavMeshData fails without polygons.
  return patchPolygons.polygons->npolys == 0 || AddTile(mesh, *patchPolygons.polygons, ground, index);
}

}  // namespace Engine
