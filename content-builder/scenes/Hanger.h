#pragma once

#include "scenes/Painting.h"

namespace ContentBuilder {

constexpr int pixelsUpToNail = 26;  // distance in pixels from the top of a hanging thing up to its nail

// A nail in a wall and a cord, on which a thing hangs. Positions are pixels of the picture.
struct Hanger {
  glm::ivec2 nail;
  std::array<glm::ivec2, 2> cordEnds;  // where the cord is tied to the thing
  float depth = 0;
  float light = 0;  // brightness of the surroundings, from 0 to 1
};

// Draws the nail and the cord into the background.
void DrawHanger(Picture& background, const Painting& painting, const Hanger& hanger);

}  // namespace ContentBuilder
