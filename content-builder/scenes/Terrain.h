#pragma once

#include "scenes/Painting.h"
#include "scenes/Surveyor.h"

namespace ContentBuilder {

// The places in the picture of a room where things can be hidden, and how the picture looks there.
class Terrain {
 public:
  // The surroundings of a pixel.
  struct Patch {
    vec3 colour{};
    float unrest = 0;  // how many details there are, from 0 on a plain wall to 1 among dense leaves
    vec2 grain{};      // the main direction of the lines, see GrainOf
  };

  explicit Terrain(const Painting& painting);

  const Painting& GetPainting() const { return painting_; }
  const Surveyor& GetSurveyor() const { return surveyor_; }
  const std::vector<Site>& Supports() const { return supports_; }
  const std::vector<Site>& Walls() const { return walls_; }
  const std::vector<Site>& Nails() const { return nails_; }
  // Places where a thing can stand and lean on the surface behind it.
  const std::vector<Site>& Rests() const { return rests_; }
  Patch Around(vec2 pixel) const;

 private:
  const Painting& painting_;
  Surveyor surveyor_;
  std::vector<Site> supports_, rests_, walls_, nails_;
  Grid<vec3> colours_, lines_;  // lines_ contains the direction of the lines (x, y) and their strength (z)
};

}  // namespace ContentBuilder
