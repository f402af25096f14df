#pragma once

#include "scenes/Room.h"

namespace ContentBuilder {

// Renders the 3D model of a thing to a square picture with a transparent background. The model is seen from
// the front without perspective, and fills the picture. `studio` is a room that contains only this model.
LinearPicture RenderModel(const Room& studio, int pixels);

}  // namespace ContentBuilder
