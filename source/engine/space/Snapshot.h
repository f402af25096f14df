#pragma once

#include "engine/render/Texture.h"
#include "engine/space/Camera.h"

namespace Engine {

// Returns a picture of what the camera sees now, without canvases. The camera can be disabled. Returns null
// if there is no window.
std::shared_ptr<Texture> Snapshot(const Camera& camera, int width, int height, bool smoothEdges);

}  // namespace Engine
