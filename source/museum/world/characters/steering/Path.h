#pragma once

#include "engine/base/Geometry.h"

namespace Vantorel::Museum {

// A line through several points in the museum. Positions on it are given as fractions of its length, from 0
// to 1.
class Path {
 public:
  // Throws std::invalid_argument if there are no waypoints.
  explicit Path(std::vector<Engine::Vec3> waypoints);
  // Finds a path on the navigation mesh. If the destination can't be reached, the path ends as near to it as
  // possible. Returns nullopt if there is no walkable place near the start or the destination, or if both are
  // at the same place. With followFloorHeights, the path also follows the slopes of the floor.
  static std::optional<Path> GetNavmeshPath(Engine::Vec3 start, Engine::Vec3 dest, bool followFloorHeights);

  float Length() const { return distances_.back(); }
  const std::vector<Engine::Vec3>& Waypoints() const { return waypoints_; }
  float ToFraction(float distance) const { return Length() > 0 ? distance / Length() : 1; }

  Engine::Vec3 GetPointAtFraction(float fraction) const;
  Engine::Vec3 FindClosestPoint(Engine::Vec3 point, float& fractionOfPath) const;
  // Returns the offset from a position on the path to the one that is stepDistance further on.
  Engine::Vec3 GetForwardDirectionAtFraction(float fraction, float stepDistance) const;
  // Returns the same path with its points moved onto the floor, so that it follows slopes.
  Path ConformedToNavmesh(float stepDistance = 0.5f) const;

 private:
  std::vector<Engine::Vec3> waypoints_;
  std::vector<float> distances_;  // from the start of the path to each waypoint
};

}  // namespace Vantorel::Museum
