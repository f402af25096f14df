#pragma once

#include "scenes/Terrain.h"

namespace ContentBuilder {

// On a wall, where the top of what hangs there is or would be.
struct HangerPlace {
  glm::ivec2 top;
  float depth = 0;
  float light = 0;  // how bright it is around there, from 0 to 1
};

// A loop of cord, a hook, a peg or a nail.
void DrawHanger(Picture& background, const Painting& painting, const HangerPlace& place, Dice& dice);

// Some with nothing on them, or they would give away all that can be found on a wall.
void DrawEmptyHangers(Picture& background, const Terrain& terrain, Dice& dice);

}  // namespace ContentBuilder
