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

constexpr size_t kLargePictureBytes = 1 << 20;

GLenum FormatOf(const Picture& picture) {
  return picture.channels == 1 ? GL_RED : GL_RGBA;
}

// Returns how much memory a driver needs for a picture. It is an estimate, because drivers add some bytes to
// each row.
size_t DriverMemoryFor(const Picture& picture, bool withMipmaps) {
  const size_t bytes = picture.pixels.size();
  return bytes + bytes / 16 + (withMipmaps ? bytes / 3 : 0);
}

// Lets the driver allocate the memory of the current texture.
void AllocateInDriver(const Picture& picture, bool withMipmaps) {
  // Drivers use this filter to decide whether to reserve memory for mipmaps, which need a third more.
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, withMipmaps ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR);
  // Drivers that keep textures in main memory allocate and clear this memory now. Large memory pages make
  // that faster.
  UseLargePagesForNextBlock(DriverMemoryFor(picture, withMipmaps));
  glTexImage2D(GL_TEXTURE_2D, 0, picture.channels == 1 ? GL_R8 : GL_RGBA8, picture.width, picture.height, 0,
               FormatOf(picture), GL_UNSIGNED_BYTE, nullptr);
}

// Lets the shader read the only channel of the current texture as the opacity of a white pixel, so glyphs can
// be drawn like other pictures.
void UseOnlyChannelAsOpacity() {
  for (const GLenum color : {GL_TEXTURE_SWIZZLE_R, GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B})
    glTexParameteri(GL_TEXTURE_2D, color, GL_ONE);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_A, GL_RED);
}

// Sets how the current texture is read if no sampler is bound. Only samplers use its mipmaps.
void SetParametersForUseWithoutSampler(bool smooth) {
  const GLint filter = smooth ? GL_LINEAR : GL_NEAREST;
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, filter);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
}

unsigned NewTexture(const Picture& picture, bool smooth, bool withMipmaps) {
  unsigned handle = 0;
  glGenTextures(1, &handle);
  glBindTexture(GL_TEXTURE_2D, handle);
  AllocateInDriver(picture, withMipmaps);
  SetParametersForUseWithoutSampler(smooth);
  if (picture.channels == 1) UseOnlyChannelAsOpacity();
  return handle;
}

void Upload(unsigned handle, int x, int y, const Picture& picture, int firstRow, int rows) {
  const auto rowBytes = static_cast<size_t>(picture.width) * picture.channels;
  if (!MustHold(picture.pixels.size() >= (firstRow + rows) * rowBytes)) return;
  glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
  glBindTexture(GL_TEXTURE_2D, handle);
  glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, picture.width, rows, FormatOf(picture), GL_UNSIGNED_BYTE,
                  picture.pixels.data() + firstRow * rowBytes);
}

}  // namespace

struct Texture::EncodedPicture {
  std::function<Picture()> decode;
  std::once_flag once;
  Picture picture;
  bool isStarted = false;  // true after StartDecoding; used only on the main thread

  bool Decode() {
    std::call_once(once, [this] { picture = decode(); });
    return true;
  }
};

Texture::Texture(Picture picture, bool smooth)
    : width_(picture.width), height_(picture.height), isSmooth_(smooth), picture_(std::move(picture)) {}

Texture::Texture(glm::ivec2 size, std::function<Picture()> decode)
    : width_(size.x), height_(size.y), encoded_(std::make_shared<EncodedPicture>(std::move(decode))) {}

Texture::Texture(unsigned handle, int width, int height)
    : width_(width), height_(height), handle_(handle), windowThatHasTexture_(currentWindow) {}

Texture::~Texture() {
  if (handle_ && !WasLostWhenWindowClosed()) glDeleteTextures(1, &handle_);
}

const std::shared_ptr<Texture>& Texture::White() {
  static std::shared_ptr<Texture> white;
  if (!white || white->WasLostWhenWindowClosed()) {
    // Software renderers build additional versions of the shaders for textures whose width and height are
    // powers of two. Most textures of the game don't have such a size. So the white texture has 3 x 3 pixels,
    // not one pixel.
    Picture picture(3, 3);
    std::ranges::fill(picture.pixels, 255);
    white = std::make_shared<Texture>(std::move(picture));
  }
  return white;
}

void Texture::Decode() const {
  if (!encoded_) return;
  encoded_->Decode();
  picture_ = std::move(encoded_->picture);
  encoded_.reset();
}

std::function<bool()> Texture::DecodingJob() const {
  if (!encoded_) return nullptr;
  return [encoded = encoded_] { return encoded->Decode(); };
}

void Texture::StartDecoding() const {
  if (encoded_ && !std::exchange(encoded_->isStarted, true)) Background::Run(DecodingJob());
}

void Texture::Update(int x, int y, Picture part) {
  Decode();
  const bool fits = x >= 0 && y >= 0 && x + part.width <= width_ && y + part.height <= height_;
  const bool isOnGraphicsCard = handle_ != 0;
  // As long as the texture isn't on the graphics card, ReplacePartOfPicture copies the new pixels without
  // converting them. So both pictures must have the same number of channels.
  const bool canCopyPixels = part.channels == picture_.channels;
  if (!fits || (!isOnGraphicsCard && !canCopyPixels))
    return ReportError("A picture of {} x {} pixels can't replace a part of a texture at {}, {}", part.width,
                       part.height, x, y);
  if (!isOnGraphicsCard) return ReplacePartOfPicture(x, y, part);
  // Changes are kept until the texture is drawn. A change of the whole picture makes the earlier ones
  // needless.
  const bool replacesEarlierChanges = part.width == width_ && part.height == height_;
  if (replacesEarlierChanges) changes_.clear();
  changes_.push_back({x, y, std::move(part)});
}

void Texture::ReplacePartOfPicture(int x, int y, const Picture& part) {
  const size_t rowBytes = static_cast<size_t>(part.width) * part.channels;
  for (int row = 0; row < part.height; ++row) {
    const size_t destination = (static_cast<size_t>(y + row) * width_ + x) * picture_.channels;
    std::memcpy(picture_.pixels.data() + destination, part.pixels.data() + row * rowBytes, rowBytes);
  }
}

void Texture::UploadPendingPixels() const {
  Decode();
  if (!handle_) Create(/*withMipmaps=*/false);
  if (!picture_.IsEmpty()) UploadPartAndCheckForMore(Bytes(), /*withMipmaps=*/false);
  if (!changes_.empty()) UploadChanges();
  // MeshPainter may have selected a smaller mipmap for this texture.
  glBindTexture(GL_TEXTURE_2D, handle_);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_BASE_LEVEL, 0);
}

unsigned Texture::Handle() const {
  UploadPendingPixels();
  return handle_;
}

unsigned Texture::CreateMipmapsAndGetHandle() const {
  const bool isUpToDate = hasMipmaps_ && changes_.empty();
  if (isUpToDate) return handle_;
  Decode();
  if (!handle_) Create(/*withMipmaps=*/true);
  UploadPendingPixels();
  hasMipmaps_ = true;
  // Wait until earlier draw calls with this texture have ended. If a software renderer creates mipmaps while
  // the texture is still in use, it may have to interrupt the drawing of every later frame that shows the
  // texture.
  const bool mustFinishDrawingWithTextureFirst = GraphicsDevice::Query().IsSoftware();
  if (mustFinishDrawingWithTextureFirst) glFinish();
  glBindTexture(GL_TEXTURE_2D, handle_);
  glGenerateMipmap(GL_TEXTURE_2D);
  return handle_;
}

size_t Texture::ExpectedMemory(bool withMipmaps) const {
  Decode();
  return handle_ ? 0 : DriverMemoryFor(picture_, withMipmaps);
}

bool Texture::UploadPartAndCheckForMore(size_t bytes, bool withMipmaps) const {
  Decode();
  if (!handle_) Create(withMipmaps);
  if (picture_.IsEmpty()) return false;
  const size_t rowBytes = static_cast<size_t>(width_) * picture_.channels;
  const int rows = static_cast<int>(std::clamp<size_t>(bytes / rowBytes, 1, height_ - uploadedRows_));
  Upload(handle_, 0, uploadedRows_, picture_, uploadedRows_, rows);
  uploadedRows_ += rows;
  const bool hasMoreToUpload = uploadedRows_ < height_;
  if (hasMoreToUpload) return true;
  FreePixelsAfterUpload();
  return false;
}

// The memory of a large picture goes back to the system, because the gaps that such pictures leave in the
// heap would add up.
void Texture::FreePixelsAfterUpload() const {
  if (Bytes() > kLargePictureBytes) ReturnBlockToSystem(picture_.pixels);
  picture_ = {};
}

void Texture::UploadChanges() const {
  for (const auto& [x, y, part] : changes_) Upload(handle_, x, y, part, 0, part.height);
  changes_.clear();
  hasMipmaps_ = false;
}

void Texture::Create(bool withMipmaps) const {
  handle_ = NewTexture(picture_, isSmooth_, withMipmaps);
  windowThatHasTexture_ = currentWindow;
}

}  // namespace Engine
