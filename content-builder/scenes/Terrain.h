#pragma once

#include "scenes/Painting.h"
#include "scenes/Surveyor.h"

namespace ContentBuilder {

// What a painting offers to whoever hides things in it.
class Terrain {
 public:
  // How the picture looks around a pixel.
  struct Patch {
    vec3 colour{};
    float unrest = 0;  // from 0 on a plain wall to 1 in a thicket
    vec2 grain{};      // the way that its lines run
  };

  explicit Terrain(const Painting& painting);

  const Painting& GetPainting() const { return painting_; }
  const Surveyor& GetSurveyor() const { return surveyor_; }
  const std::vector<Site>& Supports() const { return supports_; }
  const std::vector<Site>& Walls() const { return walls_; }
  const std::vector<Site>& Nails() const { return nails_; }
  // Where something can stand and lean on what is behind it.
  const std::vector<Site>& Rests() const { return rests_; }
  Patch Around(vec2 pixel) const;

 private:
  const Painting& painting_;
  Surveyor surveyor_;
  std::vector<Site> supports_, rests_, walls_, nails_;
  Grid<vec3> colours_, lines_;  // lines_ holds the grain and its strength
};

}  // namespace ContentBuilder
