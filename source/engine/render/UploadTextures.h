#pragma once

#include <memory>
#include <vector>

#include "engine/render/Texture.h"
#include "engine/routines/Routine.h"

namespace Engine {

// Uploads textures to the graphics card before they are first drawn, for a few milliseconds in each frame.
// Textures for 3D space need mipmaps.
Routine UploadTextures(std::vector<std::shared_ptr<Texture>> textures, bool withMipmaps = false);

}  // namespace Engine
