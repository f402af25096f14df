#pragma once

#include "engine/render/Texture.h"

namespace Engine {

// Stands for a picture that could not be had: loud in development builds, invisible in others.
std::shared_ptr<Texture> PlaceholderTexture();

}  // namespace Engine
