#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <vector>

#include "engine/base/Maths.h"

namespace Engine {

// The pixels of a picture, row by row from the top. A pixel has four bytes (red, green, blue, opacity) or one
// (only opacity).
struct Picture {
  int width = 0, height = 0, channels = 4;
  std::vector<uint8_t> pixels;

  Picture() = default;
  Picture(int width, int height, int channels = 4)
      : width(width),
        height(height),
        channels(channels),
        pixels(static_cast<size_t>(width) * height * channels) {}

  bool IsEmpty() const { return pixels.empty(); }
};

// Decodes a PNG or JPEG file. Throws std::runtime_error with the reason if the file is invalid. Can be called
// on any thread.
Picture DecodePicture(std::span<const uint8_t> file);
// MeasurePicture returns the width and height of a picture, and CountPixels the number of its pixels. They
// read only the header of the file, and throw if it is invalid.
glm::ivec2 MeasurePicture(std::span<const uint8_t> file);
int64_t CountPixels(std::span<const uint8_t> file);
std::vector<uint8_t> EncodePng(const Picture& picture);

}  // namespace Engine
