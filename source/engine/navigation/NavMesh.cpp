/*
 * Keeps the navigation mesh in step with the obstacles by rebuilding only the patches that they
 * touch. Changes merely put patch indices into a set; the rebuilding happens later, in portions
 * through UpdateChangedGroundPatches or when a query needs it. NearestPoint rebuilds the changed
 * patches within its reach, but FindPath rebuilds all of them, since a path may cross any patch.
 */
#include "engine/navigation/NavMesh.h"

#include "engine/base/Report.h"
#include "engine/navigation/NavQueries.h"
#include "engine/navigation/PatchMesh.h"

namespace Engine {

NavMesh::NavMesh() = default;
NavMesh::~NavMesh() = default;

void NavMesh::SetGround(Ground ground) {
  ground_ = std::move(ground);
  // The mesh in NavQueries is sized by the number of patches and starts empty, so a new ground
  // needs new queries and a rebuild of every patch.
  queries_ = HasGround() ? std::make_unique<NavQueries>(ground_) : nullptr;
  changed_.clear();
  for (size_t patch = 0; patch < ground_.patches.size(); ++patch) changed_.insert(patch);
}

NavMesh::ObstacleId NavMesh::AddObstacle(const Obstacle& obstacle) {
  MarkChanged(obstacle);
  obstacles_[nextId_] = obstacle;
  return nextId_++;
}

void NavMesh::RemoveObstacle(ObstacleId id) {
  if (const auto removed = obstacles_.extract(id)) MarkChanged(removed.mapped());
}

void NavMesh::UpdateChangedGroundPatches(int maxPatches) {
  for (; maxPatches > 0 && !changed_.empty(); --maxPatches) Rebuild(*changed_.begin());
}

std::optional<Vec3> NavMesh::NearestPoint(Vec3 point, float maxDistance) {
  if (!queries_) return std::nullopt;
  const Box reach = Box::Around(point, Vec3(2 * maxDistance));
  // Rebuild erases the patch from this set, so the iterator must move on before the call.
  for (auto next = changed_.begin(); next != changed_.end();) {
    if (const size_t patch = *next++; ground_.patches[patch].Bounds().Overlaps(reach)) Rebuild(patch);
  }
  return queries_->NearestPoint(point, maxDistance);
}

std::vector<Vec3> NavMesh::FindPath(Vec3 start, Vec3 goal) {
  if (!queries_) return {};
  UpdateChangedGroundPatches(static_cast<int>(changed_.size()));
  return queries_->FindPath(start, goal);
}

void NavMesh::MarkChanged(const Obstacle& obstacle) {
  const Box bounds = Footprint(obstacle, ground_.walker).Bounds();
  // Without a ground this marks nothing, but SetGround later marks every patch, and Rebuild then
  // finds the stored obstacles.
  for (size_t patch = 0; patch < ground_.patches.size(); ++patch) {
    if (ground_.patches[patch].Bounds().Overlaps(bounds)) changed_.insert(patch);
  }
}

void NavMesh::Rebuild(size_t patch) {
  // A patch whose build fails also leaves the set, so it isn't tried again until something marks
  // it.
  changed_.erase(patch);
  const Box bounds = ground_.patches[patch].Bounds();
  std::vector<Footprint> footprints;
  for (const auto& [id, obstacle] : obstacles_) {
    const Footprint footprint(obstacle, ground_.walker);
    if (footprint.Bounds().Overlaps(bounds)) footprints.push_back(footprint);
  }
  if (!BuildPatchMesh(queries_->Mesh(), ground_, patch, footprints))
    ReportError("The ground around {}, {} is too complex for the navigation mesh", bounds.Centre().x,
                bounds.Centre().z);
}

}  // namespace Engine
