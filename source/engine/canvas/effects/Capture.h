#pragma once

#include <memory>

#include "engine/canvas/Graphic.h"
#include "engine/render/Texture.h"

namespace Engine {

// Returns a blurred picture of a part of the screen. If `frontGraphic` is set, the picture contains only the
// graphics behind it. The blur radius is in pixels. Returns null if there is no window.
std::shared_ptr<Texture> CaptureBackground(const Rect& area, float blurRadius,
                                           const Graphic* frontGraphic = nullptr);

}  // namespace Engine
