#pragma once

#include "engine/render/Texture.h"

namespace Engine {

// Returns the texture that replaces a picture that couldn't be loaded. It is conspicuously pink in
// development builds, and transparent in others.
std::shared_ptr<Texture> PlaceholderTexture();

}  // namespace Engine
