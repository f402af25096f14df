#pragma once

#include <string>

namespace Engine {

extern const char* const kVertexShader;

// The fragment shader of that name, complete, with a bit for each PixelStep that follows; empty when there is
// none of that name. "" is the plain one.
std::string FragmentShader(const std::string& name, unsigned pixelSteps = 0);

}  // namespace Engine
