#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace ContentBuilder {

struct Size {
  int width = 0, height = 0;
  bool operator==(const Size&) const = default;
};

struct Point {
  int x = 0, y = 0;
  bool operator==(const Point&) const = default;
};

struct Pixel {
  uint8_t red = 0, green = 0, blue = 0, alpha = 0;
  bool operator==(const Pixel&) const = default;
};

// A picture with straight (not premultiplied) alpha. Its pixels are stored in rows from the top.
class Picture {
 public:
  explicit Picture(Size size) : size_(size), pixels_(static_cast<size_t>(size.width) * size.height) {}

  // Converts rows of blue, green, red and alpha bytes with premultiplied alpha, the format of Cairo and
  // FreeType.
  static Picture FromPremultiplied(Size size, const uint8_t* rows, int bytesPerRow);

  bool operator==(const Picture&) const = default;

  Size GetSize() const { return size_; }
  Pixel& At(int x, int y) { return pixels_[static_cast<size_t>(y) * size_.width + x]; }
  const Pixel& At(int x, int y) const { return pixels_[static_cast<size_t>(y) * size_.width + x]; }

  // Gives transparent pixels the colour of the nearest visible pixel. Without this, smooth scaling would
  // cause dark fringes.
  void SpreadColoursToTransparentPixels();

  // Copies a picture to a position in this one. Around the copy, its outermost pixels are repeated
  // `edgePixelRepetitions` times, which makes a border of this width.
  void Paste(const Picture& picture, Point at, int edgePixelRepetitions);

  std::string ToPng() const;

 private:
  Size size_;
  std::vector<Pixel> pixels_;
};

}  // namespace ContentBuilder
