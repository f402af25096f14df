#pragma once

#include <map>
#include <memory>
#include <optional>
#include <set>

#include "engine/navigation/Ground.h"
#include "engine/navigation/Obstacle.h"

namespace Engine {

class NavQueries;

// Finds paths for characters on the ground, around obstacles. This class can be used without a World. The
// game uses its subclass Navigation.
//
//   GroundPlan plan;
//   plan.AddFloor(floor.Shape());
//   mesh.SetGround(Ground(plan));
//   mesh.AddObstacle({.centre = {2, 0.5, 2}, .size = {1, 1, 1}});
//   for (Vec3 corner : mesh.FindPath(here, there)) ...
//
// NearestPoint and FindPath take all obstacles into account: if obstacles have changed, they first update the
// parts of the mesh that they need.
class NavMesh {
 public:
  using ObstacleId = int;

  NavMesh();
  ~NavMesh();

  // Replaces the ground and keeps the obstacles. With an empty ground, there are no paths.
  void SetGround(Ground ground);
  bool HasGround() const { return !ground_.patches.empty(); }

  ObstacleId AddObstacle(const Obstacle& obstacle);
  void RemoveObstacle(ObstacleId id);
  // Updates up to this number of changed patches, so that the next call of FindPath has less to do.
  void UpdateChangedGroundPatches(int maxPatches);

  // Returns the nearest point on which characters can walk, or nullopt if there is none within the distance.
  std::optional<Vec3> NearestPoint(Vec3 point, float maxDistance);
  // Returns the corners of a short path, including its start and end. If the goal can't be reached, the path
  // ends as near to it as possible. The result is empty if the start or the goal is far away from all places
  // where characters can walk.
  std::vector<Vec3> FindPath(Vec3 start, Vec3 goal);

 private:
  void MarkChanged(const Obstacle& obstacle);
  void Rebuild(size_t patch);

  Ground ground_;
  std::map<ObstacleId, Obstacle> obstacles_;
  ObstacleId nextId_ = 0;
  std::set<size_t> changed_;  // indices of the patches that must be updated
  std::unique_ptr<NavQueries> queries_;
};

}  // namespace Engine
