#include "museum/Relief.h"

#include "museum/Vectors.h"

namespace ContentBuilder {

namespace {

constexpr float cell = 0.1f, stepOfHeight = 0.05f;
constexpr float handsHigh = 1.4f;
constexpr int highest = 43;  // steps; the next character would be a backslash, which JSON has to escape

}  // namespace

Json ReliefOf(const Room& model) {
  constexpr float between = cell / 2;  // distance between two tested points of a face
  const auto [low, high] = BoundsOf(model.faces);
  // Objects that hang on a wall are measured up to their top.
  const float tallest = low.y < handsHigh / 2 ? handsHigh : high.y;
  const vec2 corner(low.x, -high.z);  // in the game's coordinates, where z points to the north
  const glm::ivec2 size = glm::ivec2(vec2(high.x - low.x, high.z - low.z) / cell) + 1;
  std::string heights(static_cast<size_t>(size.x) * size.y, '0');
  const auto raise = [&](vec3 point) {
    if (point.y > tallest) return;
    const glm::ivec2 at =
        glm::clamp(glm::ivec2((vec2(point.x, -point.z) - corner) / cell), glm::ivec2(0), size - 1);
    char& height = heights[static_cast<size_t>(at.y) * size.x + at.x];
    const int steps = std::clamp(static_cast<int>(std::round(point.y / stepOfHeight)), 0, highest);
    height = std::max(height, static_cast<char>('0' + steps));
  };
  for (const Face& face : model.faces) {
    const vec3 first = face.corners[0].position, along = face.corners[1].position - first,
               across = face.corners[2].position - first;
    const int count =
        1 + static_cast<int>(
                std::max({glm::length(along), glm::length(across), glm::length(across - along)}) / between);
    for (int i = 0; i <= count; ++i) {
      for (int j = 0; i + j <= count; ++j)
        raise(first +
              (along * static_cast<float>(i) + across * static_cast<float>(j)) / static_cast<float>(count));
    }
  }
  return {{"Corner", ToJson(corner)}, {"Width", size.x}, {"Heights", heights}};
}

}  // namespace ContentBuilder
