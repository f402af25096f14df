#pragma once

#include "scenes/RoomPicture.h"

namespace ContentBuilder {

constexpr int pixelsUpToNail = 26;  // distance in pixels from the top of a hanging item up to its nail

// A nail in a wall and a cord, on which an item hangs. Positions are pixels of the picture.
struct NailAndCord {
  glm::ivec2 nail;
  std::array<glm::ivec2, 2> cordEnds;  // where the cord is tied to the item
  float depth = 0;                     // distance from the camera in metres
  float brightnessOfSurroundings = 0;  // from 0 to 1
};

void DrawNailAndCord(Picture& background, const RoomPicture& roomPicture, const NailAndCord& nailAndCord);

}  // namespace ContentBuilder
