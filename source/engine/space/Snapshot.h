#pragma once

#include "engine/render/Texture.h"
#include "engine/space/Camera.h"

namespace Engine {

// What a camera sees now, without any canvas; it need not be enabled. None without a window.
std::shared_ptr<Texture> Snapshot(const Camera& camera, int width, int height, bool smoothEdges);

}  // namespace Engine
