/*
 * Builds transforms and boxes, and tests rays and camera volumes against simple shapes. The ray
 * tests solve for a multiple of the direction, which therefore needn't have the length 1, and pass
 * their result through one helper that rejects hits behind the origin. A frustum is six planes
 * taken from a matrix, and a box is outside once it lies wholly behind one of them.
 */
#include "engine/base/Geometry.h"

#include <limits>

namespace Engine {
namespace {

constexpr float kMinLength = 1e-5f;
// Makes triangles slightly larger, so that no ray passes between two triangles that share an edge.
constexpr float kEdgeTolerance = 1e-5f;

std::optional<float> NulloptIfBehind(float distance) {
  // NaN fails the first comparison, and infinity, from a tiny divisor, fails the second.
  return distance >= 0 && std::isfinite(distance) ? std::optional(distance) : std::nullopt;
}

}  // namespace

Mat4 MakeTransform(Vec3 position, const Quat& rotation, Vec3 scale) {
  const glm::mat3 axes = glm::mat3_cast(rotation);
  // The columns are the rotated axes, so scaling each one applies the scale before the rotation.
  return {Vec4(axes[0] * scale.x, 0), Vec4(axes[1] * scale.y, 0), Vec4(axes[2] * scale.z, 0),
          Vec4(position, 1)};
}

Vec3 DirectionOf(Vec3 vector) {
  const float length = glm::length(vector);
  return length > kMinLength ? vector / length : Vec3(0);
}

Box Box::Around(std::span<const Vec3> points) {
  if (points.empty()) return {};
  // Starts at a real point, because a default box would always include the origin.
  Box box{points.front(), points.front()};
  for (const Vec3 point : points) box = box.Including(point);
  return box;
}

std::array<Vec3, 8> Box::Corners() const {
  std::array<Vec3, 8> corners;
  for (size_t i = 0; i < corners.size(); ++i) {
    // The bits of i choose the sides: 5 is binary 101 and gives max.x, min.y, max.z.
    corners[i] = {i & 1 ? max.x : min.x, i & 2 ? max.y : min.y, i & 4 ? max.z : min.z};
  }
  return corners;
}

bool Box::Overlaps(const Box& other) const {
  return glm::all(glm::lessThanEqual(min, other.max)) && glm::all(glm::lessThanEqual(other.min, max));
}

Box Box::Transformed(const Mat4& matrix) const {
  const glm::mat3 absoluteAxes(glm::abs(matrix[0]), glm::abs(matrix[1]), glm::abs(matrix[2]));
  // Absolute values add up how far each edge reaches along each axis, which gives the box around
  // the corners without computing them. The matrix must be affine, as w is dropped.
  return Around(TransformPoint(matrix, Centre()), absoluteAxes * Size());
}

std::optional<float> Ray::DistanceTo(const Plane& plane) const {
  const float approach = -glm::dot(direction, plane.normal);
  // From 2 above the ground with direction (0, -2, 0), this is 2 / 2 = 1. From below, both signs
  // flip, so that side is hit too.
  return approach == 0 ? std::nullopt : NulloptIfBehind(plane.DistanceTo(origin) / approach);
}

std::optional<float> Ray::DistanceTo(const Box& box) const {
  float entryDistance = std::numeric_limits<float>::lowest(),
        exitDistance = std::numeric_limits<float>::max();
  for (int axis = 0; axis < 3; ++axis) {
    const float toMin = box.min[axis] - origin[axis], toMax = box.max[axis] - origin[axis];
    const bool isParallel = direction[axis] == 0, startsBetweenMinAndMax = toMin <= 0 && toMax >= 0;
    if (isParallel && !startsBetweenMinAndMax) return std::nullopt;
    // Dividing here could give 0 / 0 for an origin on a face.
    if (isParallel) continue;
    const float distanceToMin = toMin / direction[axis], distanceToMax = toMax / direction[axis];
    entryDistance = std::max(entryDistance, std::min(distanceToMin, distanceToMax));
    exitDistance = std::min(exitDistance, std::max(distanceToMin, distanceToMax));
  }
  // The ray is inside while it is between all three pairs of faces: intervals 2 to 4 and 3 to 5
  // share 3 to 4, so it enters at 3. Starting inside makes the entry negative.
  return entryDistance <= exitDistance ? NulloptIfBehind(entryDistance) : std::nullopt;
}

std::optional<float> Ray::DistanceTo(const Sphere& sphere) const {
  const float squaredStep = glm::dot(direction, direction);
  const float nearest = glm::dot(sphere.centre - origin, direction) / squaredStep;
  const Vec3 miss = At(nearest) - sphere.centre;
  const float squaredInside = sphere.radius * sphere.radius - glm::dot(miss, miss);
  // With radius 5 and a miss of 3, half the chord is 4 long. For a direction of length 2 that is
  // sqrt(16 / 4) = 2 steps before the nearest point.
  return squaredInside < 0 ? std::nullopt : NulloptIfBehind(nearest - std::sqrt(squaredInside / squaredStep));
}

std::optional<float> Ray::DistanceToTriangle(Vec3 cornerA, Vec3 cornerB, Vec3 cornerC) const {
  const Vec3 toB = cornerB - cornerA, toC = cornerC - cornerA, toOrigin = origin - cornerA;
  const Vec3 acrossC = glm::cross(direction, toC), acrossB = glm::cross(toOrigin, toB);
  const float determinant = glm::dot(toB, acrossC);
  // Zero if the ray is parallel to the triangle or the triangle has no area.
  if (determinant == 0) return std::nullopt;
  // The barycentric coordinates of the point where the ray hits the triangle's plane.
  const float b = glm::dot(toOrigin, acrossC) / determinant, c = glm::dot(direction, acrossB) / determinant;
  const float a = 1 - b - c;
  if (std::min({a, b, c}) < -kEdgeTolerance) return std::nullopt;
  return NulloptIfBehind(glm::dot(toC, acrossB) / determinant);
}

Frustum Frustum::Of(const Mat4& worldToClipSpace) {
  const Mat4 rows = glm::transpose(worldToClipSpace);
  Frustum frustum;
  for (int i = 0; i < 6; ++i) {
    // Clip space keeps -w <= x <= w, so w + x and w - x must not be negative. For i = 3 this gives
    // w - y.
    const Vec4 side = i % 2 ? rows[3] - rows[i / 2] : rows[3] + rows[i / 2];
    const float length = glm::length(Vec3(side));
    // The offset is negated because DistanceTo subtracts it.
    frustum.planes[i] = {Vec3(side) / length, -side.w / length};
  }
  return frustum;
}

bool Frustum::Touches(const Box& box) const {
  const Vec3 centre = box.Centre(), half = box.Size() / 2.f;
  return std::ranges::all_of(planes, [&](const Plane& plane) {
    // The dot product is the box's reach along the normal. With a reach of 1, a centre 0.5 behind
    // the plane still touches, but one 2 behind doesn't.
    return plane.DistanceTo(centre) + glm::dot(half, glm::abs(plane.normal)) >= 0;
  });
}

}  // namespace Engine
