#include "engine/render/Texture.h"

#include <epoxy/gl.h>

#include <mutex>

#include "engine/base/Memory.h"
#include "engine/base/MustHold.h"
#include "engine/base/Report.h"
#include "engine/render/GraphicsDevice.h"
#include "engine/routines/Background.h"

namespace Engine {
namespace {

constexpr size_t kLargePicture = 1 << 20;

GLenum FormatOf(const Picture& picture) {
  return picture.channels == 1 ? GL_RED : GL_RGBA;
}

// Drivers pad their rows.
size_t RoomFor(const Picture& picture, bool withMipmaps) {
  const size_t bytes = picture.pixels.size();
  return bytes + bytes / 16 + (withMipmaps ? bytes / 3 : 0);
}

unsigned NewTexture(const Picture& picture, bool smooth, bool withMipmaps) {
  const bool coverage = picture.channels == 1;
  const GLint filter = smooth ? GL_LINEAR : GL_NEAREST;
  unsigned handle = 0;
  glGenTextures(1, &handle);
  glBindTexture(GL_TEXTURE_2D, handle);
  // It is by the filter that drivers guess whether to set a third more aside for the smaller copies.
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, withMipmaps ? GL_LINEAR_MIPMAP_NEAREST : filter);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
  // A driver that keeps textures in main memory clears them first.
  UseLargePagesForNextBlock(RoomFor(picture, withMipmaps));
  glTexImage2D(GL_TEXTURE_2D, 0, coverage ? GL_R8 : GL_RGBA8, picture.width, picture.height, 0,
               FormatOf(picture), GL_UNSIGNED_BYTE, nullptr);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, filter);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
  if (coverage) {
    // One channel serves as opacity of white, so glyphs are drawn like any picture.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_R, GL_ONE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_G, GL_ONE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_B, GL_ONE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_A, GL_RED);
  }
  return handle;
}

void Send(unsigned handle, int x, int y, const Picture& picture, int firstRow, int rows) {
  const auto rowBytes = static_cast<size_t>(picture.width) * picture.channels;
  if (!MustHold(picture.pixels.size() >= (firstRow + rows) * rowBytes)) return;
  glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
  glBindTexture(GL_TEXTURE_2D, handle);
  glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, picture.width, rows, FormatOf(picture), GL_UNSIGNED_BYTE,
                  picture.pixels.data() + firstRow * rowBytes);
}

}  // namespace

struct Texture::Packed {
  std::function<Picture()> unpack;
  std::once_flag once;
  Picture picture;
  bool isAsked = false;  // to come ahead; main thread only

  bool Unpack() {
    std::call_once(once, [this] { picture = unpack(); });
    return true;
  }
};

Texture::Texture(Picture picture, bool smooth)
    : width_(picture.width), height_(picture.height), smooth_(smooth), picture_(std::move(picture)) {}

Texture::Texture(glm::ivec2 size, std::function<Picture()> unpack)
    : width_(size.x), height_(size.y), packed_(std::make_shared<Packed>(std::move(unpack))) {}

Texture::Texture(unsigned handle, int width, int height)
    : width_(width), height_(height), handle_(handle), sentTo_(screen) {}

Texture::~Texture() {
  if (handle_ && !IsLost()) glDeleteTextures(1, &handle_);
}

const std::shared_ptr<Texture>& Texture::White() {
  static std::shared_ptr<Texture> white;
  if (!white || white->IsLost()) {
    // Like most it is no power of two, for which software renderers have other shaders.
    Picture picture(3, 3);
    std::ranges::fill(picture.pixels, 255);
    white = std::make_shared<Texture>(std::move(picture));
  }
  return white;
}

void Texture::Unpack() const {
  if (!packed_) return;
  packed_->Unpack();
  picture_ = std::move(packed_->picture);
  packed_.reset();
}

std::function<bool()> Texture::Unpacking() const {
  if (!packed_) return nullptr;
  return [packed = packed_] { return packed->Unpack(); };
}

void Texture::UnpackAhead() const {
  if (packed_ && !std::exchange(packed_->isAsked, true)) Background::Run(Unpacking());
}

void Texture::Update(int x, int y, Picture part) {
  Unpack();
  const bool fits = x >= 0 && y >= 0 && x + part.width <= width_ && y + part.height <= height_;
  if (!fits || (!handle_ && part.channels != picture_.channels))
    return ReportError("A part of {} x {} does not fit into a texture at {}, {}", part.width, part.height, x,
                       y);
  if (handle_) {
    if (part.width == width_ && part.height == height_) changes_.clear();  // or they pile up while unseen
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
  Unpack();
  if (!handle_) Create(/*forMipmaps=*/false);
  if (!picture_.IsEmpty()) SendSome(Bytes(), /*forMipmaps=*/false);
  if (!changes_.empty()) SendChanges();
  // Meshes may have been drawn from a smaller copy.
  glBindTexture(GL_TEXTURE_2D, handle_);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_BASE_LEVEL, 0);
  return handle_;
}

unsigned Texture::HandleWithMipmaps() const {
  if (hasMipmaps_ && changes_.empty()) return handle_;
  Unpack();
  if (!handle_) Create(/*forMipmaps=*/true);
  Handle();
  hasMipmaps_ = true;
  // Software renderers draw the copies in several passes. One that overlaps with what is still being drawn
  // may be remembered for good, and then the texture interrupts every frame that shows it.
  if (GraphicsDevice::Ask().IsSoftware()) glFinish();
  glBindTexture(GL_TEXTURE_2D, handle_);
  glGenerateMipmap(GL_TEXTURE_2D);
  return handle_;
}

size_t Texture::RoomToCome(bool forMipmaps) const {
  Unpack();
  return handle_ ? 0 : RoomFor(picture_, forMipmaps);
}

bool Texture::SendSome(size_t bytes, bool forMipmaps) const {
  Unpack();
  if (!handle_) Create(forMipmaps);
  if (picture_.IsEmpty()) return false;
  const size_t rowBytes = static_cast<size_t>(width_) * picture_.channels;
  const int rows = static_cast<int>(std::clamp<size_t>(bytes / rowBytes, 1, height_ - rowsSent_));
  Send(handle_, 0, rowsSent_, picture_, rowsSent_, rows);
  rowsSent_ += rows;
  if (rowsSent_ < height_) return true;
  if (Bytes() > kLargePicture)
    ReturnMemoryOf(picture_.pixels);  // or the gaps that such pictures leave add up
  picture_ = {};
  return false;
}

void Texture::SendChanges() const {
  for (const auto& [x, y, part] : changes_) Send(handle_, x, y, part, 0, part.height);
  changes_.clear();
  hasMipmaps_ = false;
}

void Texture::Create(bool forMipmaps) const {
  handle_ = NewTexture(picture_, smooth_, forMipmaps);
  sentTo_ = screen;
}

}  // namespace Engine
