#pragma once

#include <algorithm>
#include <cmath>
#include <glm/glm.hpp>
#include <vector>

#include "pictures/Picture.h"

namespace ContentBuilder {

using glm::vec2;
using glm::vec3;
using glm::vec4;

// A value for each pixel, in rows from the top.
template <class T>
class Grid {
 public:
  Grid() = default;
  explicit Grid(Size size, T initialValue = T{})
      : size_(size), cells_(static_cast<size_t>(size.width) * size.height, initialValue) {}

  Size GetSize() const { return size_; }
  int Width() const { return size_.width; }
  int Height() const { return size_.height; }
  bool Contains(int x, int y) const { return x >= 0 && y >= 0 && x < size_.width && y < size_.height; }
  T& At(int x, int y) { return cells_[static_cast<size_t>(y) * size_.width + x]; }
  const T& At(int x, int y) const { return cells_[static_cast<size_t>(y) * size_.width + x]; }
  // Returns the value at a position, or the nearest value at the edge if the position is outside.
  const T& AtClamped(int x, int y) const {
    return At(std::clamp(x, 0, size_.width - 1), std::clamp(y, 0, size_.height - 1));
  }

  // Returns the interpolated value at a position. The centre of the first pixel is at (0.5, 0.5).
  T Sample(vec2 at) const {
    const vec2 corner = glm::floor(at - 0.5f), fraction = at - 0.5f - corner;
    const int x = static_cast<int>(corner.x), y = static_cast<int>(corner.y);
    return glm::mix(glm::mix(AtClamped(x, y), AtClamped(x + 1, y), fraction.x),
                    glm::mix(AtClamped(x, y + 1), AtClamped(x + 1, y + 1), fraction.x), fraction.y);
  }

  // Calls visit(x, y, value) for each pixel.
  void ForEach(auto visit) {
    for (int y = 0; y < size_.height; ++y) {
      for (int x = 0; x < size_.width; ++x) visit(x, y, At(x, y));
    }
  }
  void ForEach(auto visit) const {
    for (int y = 0; y < size_.height; ++y) {
      for (int x = 0; x < size_.width; ++x) visit(x, y, At(x, y));
    }
  }

  Grid Blurred(int radius) const {
    return BlurRowsAndTranspose(radius)
        .BlurRowsAndTranspose(radius)
        .BlurRowsAndTranspose(radius)
        .BlurRowsAndTranspose(radius);
  }

  // Returns a smaller grid. Each of its pixels is the mean of a square of pixels whose side is `factor`.
  Grid Shrunk(int factor) const {
    Grid small({size_.width / factor, size_.height / factor});
    small.ForEach([&](int x, int y, T& mean) {
      for (int i = 0; i < factor * factor; ++i) mean += At(x * factor + i % factor, y * factor + i / factor);
      mean /= static_cast<float>(factor * factor);
    });
    return small;
  }

 private:
  // Blurs along the rows, and swaps rows and columns. The next call then blurs in the other direction.
  Grid BlurRowsAndTranspose(int radius) const {
    Grid transposed({size_.height, size_.width});
    for (int y = 0; y < size_.height; ++y) {
      T sum{};
      for (int x = -radius; x <= radius; ++x) sum += AtClamped(x, y);
      for (int x = 0; x < size_.width; ++x) {
        transposed.At(y, x) = sum / (2.f * radius + 1);
        sum += AtClamped(x + radius + 1, y) - AtClamped(x - radius, y);
      }
    }
    return transposed;
  }

  Size size_;
  std::vector<T> cells_;
};

// Marks pixels: 1 if a pixel belongs to an area, 0 if not, and a value in between at soft edges.
using Mask = Grid<float>;

}  // namespace ContentBuilder
