#pragma once

#include "scenes/Surveyor.h"

namespace ContentBuilder {

// Finds free places for clutter in a room as it is furnished so far.
class Strewer {
 public:
  Strewer(const Room& room, Ground ground);

  // Moves the faces of something that was built at the origin. False when there is no place for it.
  bool Put(std::span<Face> faces, Dice& dice);

 private:
  struct Taken {
    vec3 centre{};
    float radius = 0;
  };

  bool Fits(const Site& site, vec3 size) const;

  Ground ground_;
  Tracer tracer_;
  Surveyor surveyor_;
  std::vector<Taken> taken_;  // the tracer doesn't know of these
};

}  // namespace ContentBuilder
