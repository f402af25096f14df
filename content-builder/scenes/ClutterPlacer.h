#pragma once

#include "scenes/PlaceFinder.h"

namespace ContentBuilder {

// The space that a small decorative object takes up.
struct OccupiedSphere {
  vec3 centre{};
  float radius = 0;
};

// Puts clutter (small decorative objects) on free places in a room. It takes into account the furniture that
// the room contained when the ClutterPlacer was created.
class ClutterPlacer {
 public:
  ClutterPlacer(const Room& room, SupportingSurface supportingSurface)
      : supportingSurface_(supportingSurface), rayTracer_(room), placeFinder_(room, rayTracer_) {}

  // Moves an object, which was built at the origin, to a free place. Returns false if it finds none.
  bool MoveToFreePlace(std::span<Face> facesOfObject, RandomNumbers& random);

 private:
  std::optional<PlaceInRoom> FindFreePlace(vec3 objectSize, RandomNumbers& random) const;
  bool HasSpaceAt(const PlaceInRoom& place, vec3 objectSize) const;

  SupportingSurface supportingSurface_;
  RayTracer rayTracer_;
  PlaceFinder placeFinder_;
  std::vector<OccupiedSphere> occupied_;  // by other clutter, which the ray tracer doesn't know
};

}  // namespace ContentBuilder
