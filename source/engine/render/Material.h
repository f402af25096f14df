#pragma once

#include <array>
#include <memory>
#include <string>

#include "engine/base/Maths.h"

namespace Engine {

class Texture;

// How a graphic's pixels are worked out when they are more than texture times colour: the name of a shader in
// content/shaders/canvas with its values. Graphics that share a material are drawn in one call.
struct Material {
  std::string shader;
  std::array<Vec4, 3> values{};
  std::shared_ptr<Texture> extra;
};

}  // namespace Engine
