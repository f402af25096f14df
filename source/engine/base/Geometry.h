#pragma once

#include <array>
#include <optional>
#include <span>

#include "engine/base/Maths.h"

// Space is left-handed: x to the right, y up, z away from the viewer, with the ground at y = 0. Seen along
// (1, -1, 1), x runs to the upper right of the screen and z to the upper left.

namespace Engine {

using Mat4 = glm::mat4;

constexpr Vec3 kRight{1, 0, 0}, kUp{0, 1, 0}, kForward{0, 0, 1};

// Scales, then turns, then moves.
Mat4 PlaceMatrix(Vec3 position, const Quat& rotation = {1, 0, 0, 0}, Vec3 scale = Vec3(1));

inline Vec3 TransformPoint(const Mat4& matrix, Vec3 point) {
  return matrix * Vec4(point, 1);
}
inline Vec3 TransformVector(const Mat4& matrix, Vec3 vector) {
  return matrix * Vec4(vector, 0);
}
// Of length 1; zero for a vector that is too short to have a direction.
Vec3 DirectionOf(Vec3 vector);

// A box whose edges run along the axes.
struct Box {
  Vec3 min{0}, max{0};

  static Box Around(Vec3 centre, Vec3 size) { return {centre - size / 2.f, centre + size / 2.f}; }
  // Without points it is the origin.
  static Box Around(std::span<const Vec3> points);

  Vec3 Centre() const { return (min + max) / 2.f; }
  Vec3 Size() const { return max - min; }
  std::array<Vec3, 8> Corners() const;
  Vec3 ClosestPoint(Vec3 point) const { return glm::clamp(point, min, max); }
  bool Contains(Vec3 point) const { return ClosestPoint(point) == point; }
  bool Overlaps(const Box& other) const;

  Box Including(Vec3 point) const { return {glm::min(min, point), glm::max(max, point)}; }
  Box Including(const Box& other) const { return {glm::min(min, other.min), glm::max(max, other.max)}; }
  // The box around what the matrix makes of this one.
  Box Transformed(const Mat4& matrix) const;

  friend bool operator==(const Box&, const Box&) = default;
};

struct Sphere {
  Vec3 centre{0};
  float radius = 0;
};

// By default the ground.
struct Plane {
  Vec3 normal = kUp;
  float offset = 0;  // from the origin along the normal

  static Plane Through(Vec3 point, Vec3 normal) { return {normal, glm::dot(point, normal)}; }
  // Negative behind it.
  float DistanceTo(Vec3 point) const { return glm::dot(point, normal) - offset; }
};

// A half line. Distances count in lengths of its direction.
struct Ray {
  Vec3 origin{0}, direction = kForward;

  Vec3 At(float distance) const { return origin + direction * distance; }
  Ray Transformed(const Mat4& matrix) const {
    return {TransformPoint(matrix, origin), TransformVector(matrix, direction)};
  }

  // Where it meets a flat thing from either side, or enters a solid one; a ray from inside never does.
  std::optional<float> DistanceTo(const Plane& plane) const;
  std::optional<float> DistanceTo(const Box& box) const;
  std::optional<float> DistanceTo(const Sphere& sphere) const;
  std::optional<float> DistanceTo(Vec3 cornerA, Vec3 cornerB, Vec3 cornerC) const;
};

// What a camera sees: the room between six planes that face inwards.
struct Frustum {
  std::array<Plane, 6> planes;

  // Of all that the matrix brings to between -1 and 1 on every axis.
  static Frustum Of(const Mat4& toView);
  // Errs towards yes for a box just off a corner.
  bool Touches(const Box& box) const;
};

}  // namespace Engine
