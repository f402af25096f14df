#include "engine/navigation/NavQueries.h"

#include <glm/gtc/type_ptr.hpp>

namespace Engine {
namespace {

using glm::value_ptr;

constexpr int kPolygonsInPatch = 512, kSearchNodes = 32768, kMaxCorridorLength = 4096;
// The start or the goal of a path can be inside furniture, where characters can't walk. The path then begins
// or ends at the nearest walkable point within this distance. The small distance is tried first, because that
// is faster.
constexpr float kNearSearchDistance = 0.5f, kFarSearchDistance = 4;
// To check whether characters can walk straight from one corner of a path to another one, a ray is cast
// between the two. It starts and ends at this distance from the corners. The corners themselves are on the
// edge of the mesh, and the ray could miss the mesh because of rounding errors.
constexpr float kRayInset = 0.01f;

}  // namespace

NavQueries::NavQueries(const Ground& ground) : ground_(ground), corridor_(kMaxCorridorLength) {
  const dtNavMeshParams tiles{.tileWidth = Ground::kPatchSize,
                              .tileHeight = Ground::kPatchSize,
                              .maxTiles = static_cast<int>(ground.patches.size()),
                              .maxPolys = kPolygonsInPatch};
  if (dtStatusFailed(mesh_.init(&tiles)) || dtStatusFailed(query_.init(&mesh_, kSearchNodes)))
    throw std::runtime_error("The ground is too large for the navigation mesh");
}

std::optional<Vec3> NavQueries::NearestPoint(Vec3 point, float maxDistance) const {
  const std::optional<Spot> spot = FindNearestSpot(point, maxDistance);
  return spot ? std::optional(spot->position) : std::nullopt;
}

// Detour's search goes from one polygon edge to the next, so its paths can have corners where there is no
// obstacle. These corners are removed here.
std::vector<Vec3> NavQueries::FindPath(Vec3 start, Vec3 goal) {
  const std::optional<Spot> from = FindSpotWherePathCanEnd(start), to = FindSpotWherePathCanEnd(goal);
  if (!from || !to) return {};
  const std::vector<Spot> corners = FindCorners(*from, *to);
  std::vector<Vec3> path;
  for (size_t i = 0, kept = 0; i < corners.size(); ++i) {
    if (i > 0 && i + 1 < corners.size() && IsStraightLineFree(corners[kept], corners[i + 1])) continue;
    path.push_back(corners[kept = i].position);
  }
  return path;
}

std::optional<NavQueries::Spot> NavQueries::FindNearestSpot(Vec3 point, float maxDistance) const {
  Spot spot;
  const Vec3 reach(maxDistance);
  query_.findNearestPoly(value_ptr(point), value_ptr(reach), &filter_, &spot.polygon,
                         value_ptr(spot.position));
  if (!spot.polygon) return std::nullopt;
  spot.position = ProjectToFloor(spot);
  return glm::distance(spot.position, point) <= maxDistance ? std::optional(spot) : std::nullopt;
}

std::optional<NavQueries::Spot> NavQueries::FindSpotWherePathCanEnd(Vec3 point) const {
  const std::optional<Spot> near = FindNearestSpot(point, kNearSearchDistance);
  return near ? near : FindNearestSpot(point, kFarSearchDistance);
}

Vec3 NavQueries::ProjectToFloor(const Spot& spot) const {
  const dtMeshTile* tile = nullptr;
  const dtPoly* polygon = nullptr;
  mesh_.getTileAndPolyByRefUnsafe(spot.polygon, &tile, &polygon);
  return {spot.position.x, ground_.patches[tile->header->userId].HeightAt(spot.position), spot.position.z};
}

std::vector<NavQueries::Spot> NavQueries::FindCorners(const Spot& start, const Spot& goal) {
  int corridorLength = 0, cornerCount = 0;
  query_.findPath(start.polygon, goal.polygon, value_ptr(start.position), value_ptr(goal.position), &filter_,
                  corridor_.data(), &corridorLength, kMaxCorridorLength);
  if (corridorLength == 0) return {};
  constexpr int kStartAndGoal = 2;
  const int maxCorners = corridorLength + kStartAndGoal;
  std::vector<Vec3> positions(maxCorners);
  std::vector<dtPolyRef> polygons(maxCorners);
  query_.findStraightPath(value_ptr(start.position), value_ptr(goal.position), corridor_.data(),
                          corridorLength, value_ptr(positions[0]), nullptr, polygons.data(), &cornerCount,
                          maxCorners);
  std::vector<Spot> corners;
  for (int i = 0; i < cornerCount; ++i) {
    const bool isGoal = polygons[i] == 0;
    const dtPolyRef polygon = isGoal ? corridor_[corridorLength - 1] : polygons[i];
    Spot& corner = corners.emplace_back(Spot{polygon, positions[i]});
    corner.position = ProjectToFloor(corner);
  }
  return corners;
}

// Returns whether a character can walk straight from one corner of a path to another one. The ray of the
// library Detour follows the floor and ignores heights, so this also checks whether the ray has ended on the
// right storey.
bool NavQueries::IsStraightLineFree(const Spot& from, const Spot& to) {
  const Vec3 inset = DirectionOf(to.position - from.position) * kRayInset;
  const std::optional<Spot> start = FindNearestSpot(from.position + inset, kNearSearchDistance);
  if (!start) return false;
  const Vec3 end = to.position - inset;
  dtRaycastHit hit{.path = corridor_.data(), .maxPath = kMaxCorridorLength};
  query_.raycast(start->polygon, value_ptr(start->position), value_ptr(end), &filter_, 0, &hit);
  if (hit.t < 1 || hit.pathCount == 0) return false;
  return std::abs(ProjectToFloor({corridor_[hit.pathCount - 1], end}).y - end.y) < ground_.walker.height;
}

}  // namespace Engine
