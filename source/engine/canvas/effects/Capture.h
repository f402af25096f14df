#pragma once

#include <memory>

#include "engine/canvas/Graphic.h"
#include "engine/render/Texture.h"

namespace Engine {

// A blurred copy of a part of the screen as it is now, or of what lies behind one graphic. Every point is
// spread over the radius, in pixels. None without a window.
std::shared_ptr<Texture> CaptureBackground(const Rect& area, float blurRadius,
                                           const Graphic* front = nullptr);

}  // namespace Engine
