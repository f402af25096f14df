#pragma once

#include <map>
#include <memory>
#include <optional>
#include <set>

#include "engine/navigation/Ground.h"
#include "engine/navigation/Obstacle.h"

namespace Engine {

class NavQueries;

// Where one can walk: the ground without what obstacles take of it. It needs no world; the game's own is
// Navigation.
//
//   GroundPlan plan;
//   plan.AddFloor(floor.Shape());
//   mesh.SetGround(Ground(plan));
//   mesh.AddObstacle({.centre = {2, 0.5, 2}, .size = {1, 1, 1}});
//   for (Vec3 corner : mesh.FindPath(here, there)) ...
//
// Answers always heed every obstacle: a question first works in the changes that could bear on it.
class NavMesh {
 public:
  using ObstacleId = int;

  NavMesh();
  ~NavMesh();

  // Replaces the ground, for an empty one with nothing. Obstacles stay.
  void SetGround(Ground ground);
  bool HasGround() const { return !ground_.patches.empty(); }

  ObstacleId AddObstacle(const Obstacle& obstacle);
  void RemoveObstacle(ObstacleId id);
  // Works in the changes to a few patches ahead of the next question. True when none is left.
  bool CatchUp(int patches);

  // None when no place within that distance can be walked on.
  std::optional<Vec3> NearestPoint(Vec3 point, float maxDistance);
  // The corners of a short way, both ends included. It ends as near as it gets when the goal can't be
  // reached, and is empty when either end is far from all that can be walked on.
  std::vector<Vec3> FindPath(Vec3 start, Vec3 goal);

 private:
  void MarkChanged(const Obstacle& obstacle);
  void Rebuild(size_t patch);

  Ground ground_;
  std::map<ObstacleId, Obstacle> obstacles_;
  ObstacleId nextId_ = 0;
  std::set<size_t> changed_;  // patches
  std::unique_ptr<NavQueries> queries_;
};

}  // namespace Engine
