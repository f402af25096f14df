#pragma once

#include "scenes/Surveyor.h"

namespace ContentBuilder {

// Puts clutter (small decorative objects) on free places in a room. It takes into account the furniture that
// the room contained when the object was created.
class Strewer {
 public:
  Strewer(const Room& room, Ground ground);

  // Moves an object, which was built at the origin, to a free place. Returns false if there is none.
  bool Put(std::span<Face> faces, Dice& dice);

 private:
  struct Taken {
    vec3 centre{};
    float radius = 0;
  };

  bool Fits(const Site& site, vec3 size) const;

  Ground ground_;
  RayTracer tracer_;
  Surveyor surveyor_;
  std::vector<Taken> taken_;  // the places of the clutter, which the tracer doesn't know
};

}  // namespace ContentBuilder
