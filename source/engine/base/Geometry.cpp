#include "engine/base/Geometry.h"

#include <limits>

namespace Engine {
namespace {

constexpr float kNoLength = 1e-5f;
// Makes triangles slightly larger, so that no ray passes between two triangles that share an edge.
constexpr float kEdgeTolerance = 1e-5f;

std::optional<float> IfAhead(float distance) {
  return distance >= 0 && std::isfinite(distance) ? std::optional(distance) : std::nullopt;
}

}  // namespace

Mat4 PlaceMatrix(Vec3 position, const Quat& rotation, Vec3 scale) {
  const glm::mat3 turn = glm::mat3_cast(rotation);
  return {Vec4(turn[0] * scale.x, 0), Vec4(turn[1] * scale.y, 0), Vec4(turn[2] * scale.z, 0),
          Vec4(position, 1)};
}

Vec3 DirectionOf(Vec3 vector) {
  const float length = glm::length(vector);
  return length > kNoLength ? vector / length : Vec3(0);
}

Box Box::Around(std::span<const Vec3> points) {
  if (points.empty()) return {};
  Box box{points.front(), points.front()};
  for (const Vec3 point : points) box = box.Including(point);
  return box;
}

std::array<Vec3, 8> Box::Corners() const {
  std::array<Vec3, 8> corners;
  for (size_t i = 0; i < corners.size(); ++i) {
    corners[i] = {i & 1 ? max.x : min.x, i & 2 ? max.y : min.y, i & 4 ? max.z : min.z};
  }
  return corners;
}

bool Box::Overlaps(const Box& other) const {
  return glm::all(glm::lessThanEqual(min, other.max)) && glm::all(glm::lessThanEqual(other.min, max));
}

Box Box::Transformed(const Mat4& matrix) const {
  const glm::mat3 reach(glm::abs(matrix[0]), glm::abs(matrix[1]), glm::abs(matrix[2]));
  return Around(TransformPoint(matrix, Centre()), reach * Size());
}

std::optional<float> Ray::DistanceTo(const Plane& plane) const {
  const float approach = -glm::dot(direction, plane.normal);
  return approach == 0 ? std::nullopt : IfAhead(plane.DistanceTo(origin) / approach);
}

std::optional<float> Ray::DistanceTo(const Box& box) const {
  float enters = std::numeric_limits<float>::lowest(), leaves = std::numeric_limits<float>::max();
  for (int axis = 0; axis < 3; ++axis) {
    const float toMin = box.min[axis] - origin[axis], toMax = box.max[axis] - origin[axis];
    if (direction[axis] != 0) {
      const float a = toMin / direction[axis], b = toMax / direction[axis];
      enters = std::max(enters, std::min(a, b));
      leaves = std::min(leaves, std::max(a, b));
    } else if (toMin > 0 || toMax < 0) {
      return std::nullopt;
    }
  }
  return enters <= leaves ? IfAhead(enters) : std::nullopt;
}

std::optional<float> Ray::DistanceTo(const Sphere& sphere) const {
  const float squaredStep = glm::dot(direction, direction);
  const float nearest = glm::dot(sphere.centre - origin, direction) / squaredStep;
  const Vec3 miss = At(nearest) - sphere.centre;
  const float squaredInside = sphere.radius * sphere.radius - glm::dot(miss, miss);
  return squaredInside < 0 ? std::nullopt : IfAhead(nearest - std::sqrt(squaredInside / squaredStep));
}

std::optional<float> Ray::DistanceTo(Vec3 cornerA, Vec3 cornerB, Vec3 cornerC) const {
  const Vec3 toB = cornerB - cornerA, toC = cornerC - cornerA, toOrigin = origin - cornerA;
  const Vec3 acrossC = glm::cross(direction, toC), acrossB = glm::cross(toOrigin, toB);
  const float whole = glm::dot(toB, acrossC);
  if (whole == 0) return std::nullopt;
  const float b = glm::dot(toOrigin, acrossC) / whole, c = glm::dot(direction, acrossB) / whole;
  if (std::min({b, c, 1 - b - c}) < -kEdgeTolerance) return std::nullopt;
  return IfAhead(glm::dot(toC, acrossB) / whole);
}

Frustum Frustum::Of(const Mat4& toView) {
  const Mat4 rows = glm::transpose(toView);
  Frustum frustum;
  for (int i = 0; i < 6; ++i) {
    const Vec4 side = i % 2 ? rows[3] - rows[i / 2] : rows[3] + rows[i / 2];
    const float length = glm::length(Vec3(side));
    frustum.planes[i] = {Vec3(side) / length, -side.w / length};
  }
  return frustum;
}

bool Frustum::Touches(const Box& box) const {
  const Vec3 centre = box.Centre(), half = box.Size() / 2.f;
  return std::ranges::all_of(planes, [&](const Plane& plane) {
    return plane.DistanceTo(centre) + glm::dot(half, glm::abs(plane.normal)) >= 0;
  });
}

}  // namespace Engine
