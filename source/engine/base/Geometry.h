#pragma once

#include <array>
#include <optional>
#include <span>

#include "engine/base/Maths.h"

// 3D coordinates are left-handed: x points to the right, y up and z away from the viewer. The ground is at
// height 0. For a camera that looks in the direction (1, -1, 1), the x axis runs to the upper right of the
// screen and the z axis to the upper left.

namespace Engine {

using Mat4 = glm::mat4;

constexpr Vec3 kRight{1, 0, 0}, kUp{0, 1, 0}, kForward{0, 0, 1};

// Returns a matrix that first scales, then rotates and then moves.
Mat4 MakeTransform(Vec3 position, const Quat& rotation = {1, 0, 0, 0}, Vec3 scale = Vec3(1));

inline Vec3 TransformPoint(const Mat4& matrix, Vec3 point) {
  return matrix * Vec4(point, 1);
}
inline Vec3 TransformVector(const Mat4& matrix, Vec3 vector) {
  return matrix * Vec4(vector, 0);
}
// Returns the vector with the length 1, or a zero vector if it is too short to have a direction.
Vec3 DirectionOf(Vec3 vectorOfAnyLength);

// An axis-aligned box.
struct Box {
  Vec3 min{0}, max{0};

  static Box Around(Vec3 centre, Vec3 size) { return {centre - size / 2.f, centre + size / 2.f}; }
  // Returns the smallest box that contains all points. Without points, it is empty and at the origin.
  static Box Around(std::span<const Vec3> points);

  Vec3 Centre() const { return (min + max) / 2.f; }
  Vec3 Size() const { return max - min; }
  std::array<Vec3, 8> Corners() const;
  Vec3 ClosestPoint(Vec3 point) const { return glm::clamp(point, min, max); }
  bool Contains(Vec3 point) const { return ClosestPoint(point) == point; }
  bool Overlaps(const Box& other) const;

  Box Including(Vec3 point) const { return {glm::min(min, point), glm::max(max, point)}; }
  Box Including(const Box& other) const { return {glm::min(min, other.min), glm::max(max, other.max)}; }
  // Transforms the eight corners of this box and returns the axis-aligned box around them.
  Box Transformed(const Mat4& matrix) const;

  friend bool operator==(const Box&, const Box&) = default;
};

struct Sphere {
  Vec3 centre{0};
  float radius = 0;
};

// A plane. The default is the ground.
struct Plane {
  Vec3 normal = kUp;
  float offset = 0;  // distance from the origin along the normal

  static Plane Through(Vec3 point, Vec3 normal) { return {normal, glm::dot(point, normal)}; }
  // Returns the distance of a point to the plane. It is negative on the side away from the normal.
  float DistanceTo(Vec3 point) const { return glm::dot(point, normal) - offset; }
};

// A ray. All distances along it are multiples of the length of `direction`.
struct Ray {
  Vec3 origin{0}, direction = kForward;

  Vec3 At(float distance) const { return origin + direction * distance; }
  Ray Transformed(const Mat4& matrix) const {
    return {TransformPoint(matrix, origin), TransformVector(matrix, direction)};
  }

  // These functions return the distance at which the ray hits a plane or triangle from either side, or enters
  // a box or sphere. They return nullopt if it doesn't, or if it starts inside the box or sphere.
  std::optional<float> DistanceTo(const Plane& plane) const;
  std::optional<float> DistanceTo(const Box& box) const;
  std::optional<float> DistanceTo(const Sphere& sphere) const;
  std::optional<float> DistanceToTriangle(Vec3 cornerA, Vec3 cornerB, Vec3 cornerC) const;
};

// The visible volume of a camera, between six planes whose normals point inwards.
struct Frustum {
  std::array<Plane, 6> planes;

  // Returns the frustum of a camera. `worldToClipSpace` is the matrix that maps the visible volume to the
  // range from -1 to 1 on each axis.
  static Frustum Of(const Mat4& worldToClipSpace);
  // Returns whether any part of the box is in the frustum. The answer can also be yes for a box that is
  // slightly outside, near a corner.
  bool Touches(const Box& box) const;
};

}  // namespace Engine
