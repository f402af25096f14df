#pragma once

#include <algorithm>
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>

namespace Engine {

using Vec2 = glm::vec2;
using Vec3 = glm::vec3;
using Vec4 = glm::vec4;
using Quat = glm::quat;

struct Color {
  float r = 1, g = 1, b = 1, a = 1;

  Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
  friend bool operator==(const Color&, const Color&) = default;
  friend Color operator*(const Color& x, const Color& y) {
    return {x.r * y.r, x.g * y.g, x.b * y.b, x.a * y.a};
  }
};

// A rectangle. x and y are its left and bottom edges, and y points up.
struct Rect {
  float x = 0, y = 0, width = 0, height = 0;

  float Right() const { return x + width; }
  float Top() const { return y + height; }
  Vec2 Centre() const { return {x + width / 2, y + height / 2}; }
  Vec2 Size() const { return {width, height}; }
  bool Contains(Vec2 point) const {
    return point.x >= x && point.x < Right() && point.y >= y && point.y < Top();
  }
  bool Overlaps(const Rect& other) const {
    return x < other.Right() && other.x < Right() && y < other.Top() && other.y < Top();
  }
  Rect Intersection(const Rect& other) const {
    const float left = std::max(x, other.x), bottom = std::max(y, other.y);
    return {left, bottom, std::max(0.f, std::min(Right(), other.Right()) - left),
            std::max(0.f, std::min(Top(), other.Top()) - bottom)};
  }
  Rect Grown(float margin) const { return {x - margin, y - margin, width + 2 * margin, height + 2 * margin}; }
  friend bool operator==(const Rect&, const Rect&) = default;
};

// A 2D affine transformation: the axes scale, rotate and skew a point, then the offset is added.
struct Affine {
  Vec2 xAxis{1, 0}, yAxis{0, 1}, offset{0, 0};

  Vec2 Apply(Vec2 point) const { return xAxis * point.x + yAxis * point.y + offset; }
  Vec2 ApplyInverse(Vec2 point) const {
    const float determinant = xAxis.x * yAxis.y - xAxis.y * yAxis.x;
    if (determinant == 0) return {0, 0};
    const Vec2 fromOffset = point - offset;
    return {(fromOffset.x * yAxis.y - fromOffset.y * yAxis.x) / determinant,
            (fromOffset.y * xAxis.x - fromOffset.x * xAxis.y) / determinant};
  }
  Affine Inverse() const {
    const Vec2 origin = ApplyInverse({0, 0});
    return {ApplyInverse({1, 0}) - origin, ApplyInverse({0, 1}) - origin, origin};
  }
  // Returns the transformation that applies `first` first and then this one.
  Affine After(const Affine& first) const {
    return {xAxis * first.xAxis.x + yAxis * first.xAxis.y, xAxis * first.yAxis.x + yAxis * first.yAxis.y,
            Apply(first.offset)};
  }
  friend bool operator==(const Affine&, const Affine&) = default;
};

// Interpolates between a and b. `t` is not clamped, so the result can be outside if an easing curve
// overshoots.
template <class T>
T Mix(const T& a, const T& b, float t) {
  return a + (b - a) * t;
}
inline double Mix(double a, double b, float t) {
  return a + (b - a) * static_cast<double>(t);
}
inline Color Mix(const Color& a, const Color& b, float t) {
  return {Mix(a.r, b.r, t), Mix(a.g, b.g, t), Mix(a.b, b.b, t), Mix(a.a, b.a, t)};
}
inline Quat Mix(const Quat& a, const Quat& b, float t) {
  return glm::normalize(Quat(Mix(a.w, b.w, t), Mix(a.x, b.x, t), Mix(a.y, b.y, t), Mix(a.z, b.z, t)));
}

// Rounds to the nearest integer. Halves are rounded to the even neighbour, so 2.5 becomes 2.
inline int RoundToInt(float value) {
  return static_cast<int>(std::nearbyint(value));
}

}  // namespace Engine
