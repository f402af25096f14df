#pragma once

#include <array>
#include <memory>
#include <string>

#include "engine/base/Maths.h"

namespace Engine {

class Texture;

// A special shader for graphics on a canvas: the name of a file in content/shaders/canvas, and the shader's
// parameters. Graphics that share a Material object can be drawn in one call.
struct Material {
  std::string shader;
  std::array<Vec4, 3> values{};
  std::shared_ptr<Texture> extra;
};

}  // namespace Engine
