#pragma once

#include "engine/base/Geometry.h"

namespace Vantorel::Museum {

// A line through waypoints. Places on it are told as fractions of its length, from 0 to 1.
class Path {
 public:
  // Throws std::invalid_argument if there are no waypoints.
  explicit Path(std::vector<Engine::Vec3> waypoints);
  // A way round all that can't be walked on. It ends as near to the destination as one can get.
  static std::optional<Path> GetNavmeshPath(Engine::Vec3 start, Engine::Vec3 dest, bool stickToNavmesh);

  float Length() const { return distances_.back(); }
  const std::vector<Engine::Vec3>& Waypoints() const { return waypoints_; }
  float FractionOf(float distance) const { return Length() > 0 ? distance / Length() : 1; }

  Engine::Vec3 GetPointAtFraction(float fraction) const;
  Engine::Vec3 FindClosestPoint(Engine::Vec3 point, float& fraction) const;
  // The way from a place on the path to the one that is a step further on.
  Engine::Vec3 GetForwardDirectionAtFraction(float fraction, float stepDistance) const;
  // The same path laid on the floor, with all its slopes.
  Path ConformedToNavmesh(float stepDistance = 0.5f) const;

 private:
  std::vector<Engine::Vec3> waypoints_;
  std::vector<float> distances_;  // from the start
};

}  // namespace Vantorel::Museum
