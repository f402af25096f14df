#pragma once

#include <array>
#include <vector>

#include "sounds/Recording.h"

namespace ContentBuilder {

// The echoes of a hall of stone and wood: sound goes round between its walls, a little duller each time.
class Room {
 public:
  Room();
  Sample Next(Sample sound);

 private:
  static constexpr size_t kWalls = 8;

  // Smears a sound without colouring it.
  struct Diffuser {
    std::vector<float> line;
    size_t at = 0;
    float Next(float input);
  };
  struct Wall {
    std::vector<float> line;
    size_t at = 0;
    float kept = 0;  // of what returns from it
    float dulled = 0;
  };

  std::array<std::array<Diffuser, 3>, 2> diffusers_;
  std::array<Wall, kWalls> walls_;
  Sample rumble_;
};

}  // namespace ContentBuilder
