#pragma once

#include <array>
#include <vector>

#include "sounds/Recording.h"

namespace ContentBuilder {

// Computes the echoes of a large hall (reverberation). The sound goes back and forth between the walls, and
// gets a little duller each time.
class Reverb {
 public:
  Reverb();
  Sample Next(Sample sound);

 private:
  static constexpr size_t kWalls = 8;

  // An all-pass filter: blurs a sound in time, but keeps its balance of high and low frequencies.
  struct Diffuser {
    std::vector<float> line;
    size_t at = 0;
    float Next(float input);
  };
  struct Wall {
    std::vector<float> line;
    size_t at = 0;
    float reflected = 0;  // fraction of the sound that the wall reflects
    float muffled = 0;
  };

  std::array<std::array<Diffuser, 3>, 2> diffusers_;
  std::array<Wall, kWalls> walls_;
  Sample bass_;
};

}  // namespace ContentBuilder
