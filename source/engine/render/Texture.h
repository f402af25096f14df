#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/base/Maths.h"
#include "engine/render/Picture.h"

namespace Engine {

// A picture on the graphics card. It is sent there when first drawn, so textures can be made without a
// screen.
class Texture {
 public:
  explicit Texture(Picture picture, bool smooth = true);
  // One whose pixels are asked for only when it is first drawn, and take no memory until then.
  Texture(glm::ivec2 size, std::function<Picture()> unpack);
  // Wraps one that the card has drawn itself.
  Texture(unsigned handle, int width, int height);
  ~Texture();
  Texture(const Texture&) = delete;
  Texture& operator=(const Texture&) = delete;

  int Width() const { return width_; }
  int Height() const { return height_; }
  size_t Bytes() const { return size_t{4} * width_ * height_; }

  // Replaces a part, its place counted from the top left.
  void Update(int x, int y, Picture part);

  // The name that the card knows it by; needs a screen.
  unsigned Handle() const;
  // The same, with the ever smaller copies that keep it from flickering when it is seen from afar.
  unsigned HandleWithMipmaps() const;

  // For SendInPieces. First any thread does what Unpacking gives; whoever draws it meanwhile waits.
  std::function<bool()> Unpacking() const;
  // Lets another thread do that at once, for what is about to be drawn.
  void UnpackAhead() const;
  // How much memory the card's driver will ask for then.
  size_t RoomToCome(bool forMipmaps) const;
  // Sends about so many bytes; false when none are left.
  bool SendSome(size_t bytes, bool forMipmaps) const;

  // True when it was sent to a screen that has closed since, and its pixels with it: it must be made anew.
  bool IsLost() const { return handle_ && sentTo_ != screen; }
  // Called when a screen opens.
  static void BeginScreen() { ++screen; }

  static const std::shared_ptr<Texture>& White();

 private:
  struct Change {
    int x, y;
    Picture part;
  };

  struct Packed;

  void Unpack() const;
  void Create(bool forMipmaps) const;
  void SendChanges() const;

  int width_, height_;
  bool smooth_ = true;
  mutable std::shared_ptr<Packed> packed_;
  // What is still to be sent: the whole picture at first, later what has changed since.
  mutable Picture picture_;
  mutable std::vector<Change> changes_;
  mutable unsigned handle_ = 0;
  mutable bool hasMipmaps_ = false;
  mutable int sentTo_ = 0, rowsSent_ = 0;

  static inline int screen = 0;
};

}  // namespace Engine
