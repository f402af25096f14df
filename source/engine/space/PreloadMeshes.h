#pragma once

#include "engine/render/Texture.h"
#include "engine/routines/Routine.h"

namespace Engine {

// Uploads the textures of all meshes to the graphics card, and builds their shaders, before the meshes
// become visible. Otherwise the first frame that shows a mesh would have to wait for them.
// `texturesToUploadFirst` are uploaded before all others. The coroutine never ends, because new meshes can be
// added at any time.
Routine PreloadAllMeshTexturesAndShaders(std::vector<std::shared_ptr<Texture>> texturesToUploadFirst);

}  // namespace Engine
