#pragma once

#include "engine/render/Texture.h"

namespace Engine {

// As long as this object exists, OpenGL draws into the texture, and reads pixels from it.
class TextureTarget {
 public:
  enum class Buffers { Color, WithDepthAndStencil };

  explicit TextureTarget(const Texture& texture, Buffers buffers = Buffers::Color);
  ~TextureTarget();
  TextureTarget(const TextureTarget&) = delete;
  TextureTarget& operator=(const TextureTarget&) = delete;

 private:
  int previousFramebuffer_ = 0;
  unsigned framebuffer_ = 0, depth_ = 0;
};

}  // namespace Engine
