#pragma once

#include "scenes/Painting.h"
#include "scenes/PlaceFinder.h"

namespace ContentBuilder {

// The places in the picture of a room where things can be hidden, and how the picture looks there.
class HidingPlaces {
 public:
  // The surroundings of a pixel.
  struct Surroundings {
    vec3 colour{};
    float detail = 0;  // how many details there are, from 0 on a plain wall to 1 among dense leaves
    vec2 axis{};       // the main direction of the lines, see AxisOf
  };

  explicit HidingPlaces(const Painting& painting);

  const Painting& GetPainting() const { return painting_; }
  const PlaceFinder& GetPlaceFinder() const { return placeFinder_; }
  const std::vector<Site>& Supports() const { return supports_; }
  const std::vector<Site>& Walls() const { return walls_; }
  const std::vector<Site>& NailPlaces() const { return nailPlaces_; }
  // Places where a thing can stand and lean on the surface behind it.
  const std::vector<Site>& LeaningPlaces() const { return leaningPlaces_; }
  Surroundings SurroundingsAt(vec2 pixel) const;

 private:
  const Painting& painting_;
  PlaceFinder placeFinder_;
  std::vector<Site> supports_, leaningPlaces_, walls_, nailPlaces_;
  Grid<vec3> colours_, lines_;  // lines_ contains the direction of the lines (x, y) and their strength (z)
};

}  // namespace ContentBuilder
