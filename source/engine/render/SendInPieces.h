#pragma once

#include <memory>
#include <vector>

#include "engine/render/Texture.h"
#include "engine/routines/Routine.h"

namespace Engine {

// Brings textures to the graphics card ahead of their first drawing, a few milliseconds a frame. Those that
// will be seen in space need their smaller copies.
Routine SendInPieces(std::vector<std::shared_ptr<Texture>> textures, bool withMipmaps = false);

}  // namespace Engine
