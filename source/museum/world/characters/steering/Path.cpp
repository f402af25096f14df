/*
 * Measures a walking route by distance, so that callers can ask for a point, a direction or the
 * nearest spot by a fraction of the route's length. The constructor sums up the section lengths
 * once, and the lookups rely on these sums. Routes come from the navigation's corners and can be
 * resampled to follow the floor.
 */
#include "museum/world/characters/steering/Path.h"

#include "engine/navigation/Navigation.h"
#include "engine/navigation/Simplify.h"
#include "engine/scene/World.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr Vec3 kNavmeshQueryOffset{0, 1, 0};
constexpr float kNavmeshReach = 2, kLeastBend = 0.1f;

}  // namespace

// Sections of 3 and 4 units give the distances 0, 3 and 7.
Path::Path(std::vector<Vec3> waypoints) : waypoints_(std::move(waypoints)), distances_{0} {
  if (waypoints_.empty()) throw std::invalid_argument("A path needs a waypoint");
  for (size_t i = 1; i < waypoints_.size(); ++i)
    distances_.push_back(distances_.back() + glm::distance(waypoints_[i - 1], waypoints_[i]));
}

std::optional<Path> Path::GetNavmeshPath(Vec3 start, Vec3 dest, bool followFloorHeights) {
  std::vector<Vec3> corners = World::Current().Get<Navigation>().FindPath(start, dest);
  if (corners.size() < 2) return std::nullopt;
  const Path path(std::move(corners));
  return followFloorHeights ? path.ConformedToNavmesh() : path;
}

Vec3 Path::GetPointAtFraction(float fraction) const {
  const float distance = fraction * Length();
  // Negated so that NaN also ends here, as do negative fractions and a path without length.
  if (!(distance > 0)) return waypoints_.front();
  if (distance >= Length()) return waypoints_.back();
  // The entry before `end` is smaller than `distance`, so the divisor is above 0 even if waypoints
  // coincide. With distances 0, 3 and 7, a distance of 5 lies halfway along the second section.
  const size_t end = std::ranges::lower_bound(distances_, distance) - distances_.begin();
  return Mix(waypoints_[end - 1], waypoints_[end],
             (distance - distances_[end - 1]) / (distances_[end] - distances_[end - 1]));
}

Vec3 Path::FindClosestPoint(Vec3 point, float& fractionOfPath) const {
  Vec3 closest = waypoints_.front();
  fractionOfPath = 0;
  for (size_t i = 0; i + 1 < waypoints_.size(); ++i) {
    const Vec3 start = waypoints_[i], direction = DirectionOf(waypoints_[i + 1] - start);
    const float sectionLength = distances_[i + 1] - distances_[i];
    const float distanceFromStart = std::clamp(glm::dot(point - start, direction), 0.f, sectionLength);
    const Vec3 candidate = start + direction * distanceFromStart;
    const bool isFarther = glm::distance(candidate, point) > glm::distance(closest, point);
    // On a tie the later section wins.
    if (isFarther) continue;
    closest = candidate;
    fractionOfPath = ToFraction(distances_[i] + distanceFromStart);
  }
  return closest;
}

// The result isn't normalized: it shrinks near the end of the path and is zero there.
Vec3 Path::GetForwardDirectionAtFraction(float fraction, float stepDistance) const {
  return GetPointAtFraction(fraction + ToFraction(stepDistance)) - GetPointAtFraction(fraction);
}

Path Path::ConformedToNavmesh(float stepDistance) const {
  std::vector<Vec3> samples;
  for (float distance = 0; distance < Length(); distance += stepDistance)
    samples.push_back(GetPointAtFraction(ToFraction(distance)));
  // The loop stops short of the end, so the exact destination is added here.
  samples.push_back(waypoints_.back());

  auto& navigation = World::Current().Get<Navigation>();
  // A sample with no navmesh in reach keeps its position.
  for (Vec3& sample : samples)
    sample = navigation.NearestPoint(sample + kNavmeshQueryOffset, kNavmeshReach).value_or(sample);
  return samples.size() > 1 ? Path(SimplifyLine(samples, kLeastBend)) : *this;
}

}  // namespace Vantorel::Museum
