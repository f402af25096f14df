#pragma once

#include "engine/render/Texture.h"
#include "engine/routines/Routine.h"

namespace Engine {

// Makes all meshes ready before they come into view, where the first frame that shows one would wait for its
// pictures and its shader. It never ends, since there may always be more. Those textures are sent first.
Routine GetReadyUnseen(std::vector<std::shared_ptr<Texture>> first);

}  // namespace Engine
