#pragma once

#include "scenes/Room.h"

namespace ContentBuilder {

// Renders the 3D model of an item to a square picture with a transparent background. The model is seen from
// the front without perspective, and fills the picture. `roomWithModelAndLights` contains only this model and
// the lights.
LinearColourPicture RenderModel(const Room& roomWithModelAndLights, int widthAndHeight);

}  // namespace ContentBuilder
