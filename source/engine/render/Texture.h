#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/base/Maths.h"
#include "engine/render/Picture.h"

namespace Engine {

// A picture on the graphics card. It is uploaded when it is first drawn, so textures can be created before
// there is a window.
class Texture {
 public:
  explicit Texture(Picture picture, bool smooth = true);
  // Creates a texture that calls `decode` for its pixels when they are first needed. Until then it uses
  // almost no memory.
  Texture(glm::ivec2 size, std::function<Picture()> decode);
  // Takes over an existing OpenGL texture.
  Texture(unsigned handle, int width, int height);
  ~Texture();
  Texture(const Texture&) = delete;
  Texture& operator=(const Texture&) = delete;

  int Width() const { return width_; }
  int Height() const { return height_; }
  size_t Bytes() const { return size_t{4} * width_ * height_; }

  // Replaces a part of the picture. x and y are measured from its top left.
  void Update(int x, int y, Picture part);

  // Returns the name of the OpenGL texture, after uploading any changes. This needs a window.
  unsigned Handle() const;
  // Like Handle, but also creates mipmaps. Without them, the texture would flicker when it is drawn much
  // smaller.
  unsigned CreateMipmapsAndGetHandle() const;

  // The next functions are for code that prepares a texture before it is drawn, such as UploadTextures.
  // DecodingJob returns a function that decodes the picture and can run on any thread, or null if that isn't
  // necessary. If the texture is drawn in the meantime, drawing waits for the job.
  std::function<bool()> DecodingJob() const;
  // Starts this job on another thread, for a texture that is about to be drawn.
  void StartDecoding() const;
  // Returns how much memory the driver will probably allocate for the texture.
  size_t ExpectedMemory(bool withMipmaps) const;
  // Uploads about this number of bytes of the picture. Returns false when everything has been uploaded.
  bool UploadPartAndCheckForMore(size_t approximateBytes, bool withMipmaps) const;

  // Returns whether the window to which the texture was uploaded has been closed. In that case the pixels
  // are lost, and the texture must be created again.
  bool WasLostWhenWindowClosed() const { return handle_ && windowThatHasTexture_ != currentWindow; }
  // Called when a window is opened or closed.
  static void MarkAllTexturesLost() { ++currentWindow; }

  static const std::shared_ptr<Texture>& White();

 private:
  struct Change;

  struct EncodedPicture;

  void Decode() const;
  void ReplacePartOfPicture(int x, int y, const Picture& newPart);
  void Create(bool withMipmaps) const;
  void UploadPendingPixels() const;
  void UploadChanges() const;
  void FreePixelsAfterUpload() const;

  struct Change {
    int x, y;
    Picture part;
  };

  int width_, height_;
  bool isSmooth_ = true;
  mutable std::shared_ptr<EncodedPicture> encoded_;
  // The data that must still be uploaded: first the whole picture, later the parts that have changed.
  mutable Picture picture_;
  mutable std::vector<Change> changes_;
  mutable unsigned handle_ = 0;
  mutable bool hasMipmaps_ = false;
  mutable int windowThatHasTexture_ = 0, uploadedRows_ = 0;

  static inline int currentWindow = 0;
};

}  // namespace Engine
