#include "museum/Relief.h"

#include "museum/Vectors.h"

namespace ContentBuilder {

namespace {

constexpr float cellSize = 0.1f, heightStep = 0.05f;
constexpr float reachOfHands = 1.4f;
constexpr int mostSteps = 43;  // steps; the next character would be a backslash, which JSON has to escape

}  // namespace

Json ReliefOf(const Room& model) {
  constexpr float testDistance = cellSize / 2;  // distance between two tested points of a face
  const auto [low, high] = BoundsOf(model.faces);
  // Objects that hang on a wall are measured up to their top.
  const float highestPoint = low.y < reachOfHands / 2 ? reachOfHands : high.y;
  const vec2 corner(low.x, -high.z);  // in the game's coordinates, where z points to the north
  const glm::ivec2 size = glm::ivec2(vec2(high.x - low.x, high.z - low.z) / cellSize) + 1;
  std::string heights(static_cast<size_t>(size.x) * size.y, '0');
  const auto addPoint = [&](vec3 point) {
    if (point.y > highestPoint) return;
    const glm::ivec2 at =
        glm::clamp(glm::ivec2((vec2(point.x, -point.z) - corner) / cellSize), glm::ivec2(0), size - 1);
    char& height = heights[static_cast<size_t>(at.y) * size.x + at.x];
    const int steps = std::clamp(static_cast<int>(std::round(point.y / heightStep)), 0, mostSteps);
    height = std::max(height, static_cast<char>('0' + steps));
  };
  for (const Face& face : model.faces) {
    const vec3 first = face.corners[0].position, along = face.corners[1].position - first,
               across = face.corners[2].position - first;
    const int count =
        1 +
        static_cast<int>(std::max({glm::length(along), glm::length(across), glm::length(across - along)}) /
                         testDistance);
    for (int i = 0; i <= count; ++i) {
      for (int j = 0; i + j <= count; ++j)
        addPoint(first + (along * static_cast<float>(i) + across * static_cast<float>(j)) /
                             static_cast<float>(count));
    }
  }
  return {{"Corner", ToJson(corner)}, {"Width", size.x}, {"Heights", heights}};
}

}  // namespace ContentBuilder
