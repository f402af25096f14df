#pragma once

#include "engine/render/Picture.h"

namespace Vantorel::Museum {

constexpr int kLowResolutionSide = 256;

// Returns a copy that is scaled to a small square, even if the picture isn't a square.
Engine::Picture LowResolutionCopy(const Engine::Picture& picture);

}  // namespace Vantorel::Museum
