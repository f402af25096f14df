#include "engine/render/Texture.h"

#include <epoxy/gl.h>

#include "engine/render/Renderer.h"

namespace Engine {

Texture::Texture(Picture picture, bool smooth)
    : width_(picture.width), height_(picture.height), smooth_(smooth), picture_(std::move(picture)) {}

Texture::Texture(unsigned handle, int width, int height)
    : width_(width), height_(height), handle_(handle), sentTo_(screen) {}

Texture::~Texture() {
  if (handle_ && !IsLost() && Renderer::IsReady()) glDeleteTextures(1, &handle_);
}

const std::shared_ptr<Texture>& Texture::White() {
  static std::shared_ptr<Texture> white;
  if (!white || white->IsLost()) {
    Picture picture(4, 4);
    std::ranges::fill(picture.pixels, 255);
    white = std::make_shared<Texture>(std::move(picture));
  }
  return white;
}

void Texture::Update(int x, int y, Picture part) {
  if (handle_) {
    changes_.push_back({x, y, std::move(part)});
    return;
  }
  const size_t bytes = static_cast<size_t>(part.width) * part.channels;
  for (int row = 0; row < part.height; ++row) {
    const size_t at = (static_cast<size_t>(y + row) * width_ + x) * picture_.channels;
    std::memcpy(picture_.pixels.data() + at, part.pixels.data() + row * bytes, bytes);
  }
}

unsigned Texture::Handle() const {
  if (!handle_ || !changes_.empty()) Upload();
  return handle_;
}

void Texture::Upload() const {
  const auto formatOf = [](const Picture& picture) { return picture.channels == 1 ? GL_RED : GL_RGBA; };
  glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
  if (handle_) {
    glBindTexture(GL_TEXTURE_2D, handle_);
    for (const auto& [x, y, part] : changes_) {
      glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, part.width, part.height, formatOf(part), GL_UNSIGNED_BYTE,
                      part.pixels.data());
    }
    changes_.clear();
    return;
  }
  const bool coverage = picture_.channels == 1;
  glGenTextures(1, &handle_);
  sentTo_ = screen;
  glBindTexture(GL_TEXTURE_2D, handle_);
  glTexImage2D(GL_TEXTURE_2D, 0, coverage ? GL_R8 : GL_RGBA8, width_, height_, 0, formatOf(picture_),
               GL_UNSIGNED_BYTE, picture_.pixels.data());
  const GLint filter = smooth_ ? GL_LINEAR : GL_NEAREST;
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, filter);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
  if (coverage) {
    // One channel serves as opacity of white, so glyphs are drawn like any picture.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_R, GL_ONE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_G, GL_ONE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_B, GL_ONE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_A, GL_RED);
  }
  picture_ = {};
}

}  // namespace Engine
