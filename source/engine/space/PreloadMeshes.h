#pragma once

#include "engine/render/Texture.h"
#include "engine/routines/Routine.h"

namespace Engine {

// Uploads the textures of the active meshes to the graphics card, and builds their shaders, if possible
// before the meshes become visible. Otherwise the first frame that shows a mesh has to wait for them.
// `texturesToUploadFirst` are uploaded before all others. The coroutine never ends, because new meshes can be
// added at any time.
Routine PreloadAllMeshTexturesAndShaders(std::vector<std::shared_ptr<Texture>> texturesToUploadFirst);

}  // namespace Engine
