#pragma once

#include "scenes/PlaceFinder.h"

namespace ContentBuilder {

// Puts clutter (small decorative objects) on free places in a room. It takes into account the furniture that
// the room contained when the object was created.
class ClutterPlacer {
 public:
  ClutterPlacer(const Room& room, Ground ground);

  // Moves an object, which was built at the origin, to a free place. Returns false if there is none.
  bool Place(std::span<Face> faces, Dice& dice);

 private:
  struct OccupiedPlace {
    vec3 centre{};
    float radius = 0;
  };

  bool HasSpace(const Site& site, vec3 size) const;

  Ground ground_;
  RayTracer tracer_;
  PlaceFinder placeFinder_;
  std::vector<OccupiedPlace> occupied_;  // the places of the clutter, which the tracer doesn't know
};

}  // namespace ContentBuilder
