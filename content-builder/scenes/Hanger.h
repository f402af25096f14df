#pragma once

#include "scenes/Painting.h"

namespace ContentBuilder {

constexpr int nailAbove = 26;  // pixels from the top of what hangs up to its nail

// On a wall, in pixels.
struct Hanger {
  glm::ivec2 nail;
  std::array<glm::ivec2, 2> ends;  // where the cord is tied to the thing
  float depth = 0;
  float light = 0;  // how bright it is around there, from 0 to 1
};

// A cord over a nail.
void DrawHanger(Picture& background, const Painting& painting, const Hanger& hanger);

}  // namespace ContentBuilder
