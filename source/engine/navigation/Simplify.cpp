/*
 * Thins out a line by splitting it at the point farthest from the straight connection of its ends,
 * and repeating this for both halves until no point is too far away.
 */
#include "engine/navigation/Simplify.h"

namespace Engine {
namespace {

float DistanceToSegment(Vec3 point, Vec3 from, Vec3 to) {
  const float lengthSquared = glm::dot(to - from, to - from);
  // If both ends coincide, as in a closed line, the distance to that point is used.
  const float fraction = lengthSquared > 0 ? glm::dot(point - from, to - from) / lengthSquared : 0;
  return glm::distance(point, Mix(from, to, std::clamp(fraction, 0.f, 1.f)));
}

// Adds the points of the simplified line, except the first one, which the caller has already added.
void AddKeptPoints(std::span<const Vec3> line, float tolerance, std::vector<Vec3>& kept) {
  size_t farthest = 0;
  float largestDistance = tolerance;
  for (size_t i = 1; i + 1 < line.size(); ++i) {
    const float distance = DistanceToSegment(line[i], line.front(), line.back());
    if (distance > largestDistance) {
      farthest = i;
      largestDistance = distance;
    }
  }
  const bool isStraightEnough = farthest == 0;
  if (isStraightEnough) return kept.push_back(line.back());
  // Both halves contain the farthest point. The first call adds it as its end and the second skips
  // it as its start, so it is kept once.
  AddKeptPoints(line.first(farthest + 1), tolerance, kept);
  AddKeptPoints(line.subspan(farthest), tolerance, kept);
}

}  // namespace

std::vector<Vec3> SimplifyLine(std::span<const Vec3> line, float tolerance) {
  if (line.size() < 2) return {line.begin(), line.end()};
  std::vector<Vec3> kept{line.front()};
  AddKeptPoints(line, tolerance, kept);
  return kept;
}

}  // namespace Engine
