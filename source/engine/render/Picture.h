#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <vector>

#include "engine/base/Maths.h"

namespace Engine {

// Decoded pixels, row by row from the top: four bytes each (red, green, blue, alpha) or one (coverage).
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

// Reads PNG and JPEG; throws std::runtime_error that says what is wrong with the data. Safe on any thread.
Picture DecodePicture(std::span<const uint8_t> file);
// Its width and height, and how many pixels that would give, by the header alone. They throw likewise.
glm::ivec2 MeasurePicture(std::span<const uint8_t> file);
int64_t CountPixels(std::span<const uint8_t> file);
std::vector<uint8_t> EncodePng(const Picture& picture);

}  // namespace Engine
