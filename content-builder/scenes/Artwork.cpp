/*
 * Measures a picture in two passes: one over the pixels for the sums and sample points, then one
 * over those points for the axis, which needs their middle.
 */
#include "scenes/Artwork.h"

#include <fmt/format.h>

#include <stdexcept>

namespace ContentBuilder {

Artwork::Artwork(Thing shown, LinearPicture paint) : thing(std::move(shown)), picture(std::move(paint)) {
  vec4 sum{};
  vec2 low(1e6f), high(0), middle(0);
  picture.ForEach([&](int x, int y, vec4 value) {
    sum += value;
    // Samples one pixel in four, where x and y are both even.
    if (value.a < 0.3f || (x | y) % 2 != 0) return;
    const vec2 point = points.emplace_back(x + 0.5f, y + 0.5f);
    low = glm::min(low, point), high = glm::max(high, point), middle += point;
  });
  if (points.size() < 2) throw std::runtime_error(fmt::format("the picture of \"{}\" is empty", thing.name));
  length = std::max(high.x - low.x, high.y - low.y);
  area = sum.a;
  colour = glm::sqrt(vec3(sum) / sum.a);
  middle /= static_cast<float>(points.size());
  float spread = 0;
  for (const vec2 point : points) {
    axis += AxisOf(point - middle);
    spread += glm::dot(point - middle, point - middle);
  }
  // AxisOf yields squared lengths, so this scales the axis to 0 to 1. Two distinct points keep the
  // divisor positive.
  axis /= spread;
}

}  // namespace ContentBuilder
