#pragma once

#include <string>

namespace Engine {

extern const char* const kVertexShader;

// The fragment shader of that name, complete; empty when there is none. "" is the plain one.
std::string FragmentShader(const std::string& name);

}  // namespace Engine
