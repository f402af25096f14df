#pragma once

#include "engine/render/Picture.h"

namespace Vantorel::Museum {

constexpr int kLowResolutionSide = 256;

// The whole picture pressed into a small square, whatever its own shape.
Engine::Picture LowResolutionCopy(const Engine::Picture& picture);

}  // namespace Vantorel::Museum
