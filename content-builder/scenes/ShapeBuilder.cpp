#include "scenes/ShapeBuilder.h"

#include <glm/gtc/matrix_transform.hpp>
#include <numbers>

namespace ContentBuilder {

namespace {

constexpr float pi = std::numbers::pi_v<float>;

int SideCountFor(float radius) {
  return std::clamp(static_cast<int>(std::sqrt(radius) * 64), 6, 40);
}

// Returns the normal of one segment of an outline at the end where it meets the segment `neighbour`. The
// normals of both segments are averaged, unless they form a sharp edge.
vec2 SegmentNormal(std::span<const vec2> outline, int segment, int neighbour) {
  const auto ownNormal = [&](int i) {
    const vec2 step = outline[i + 1] - outline[i];
    return glm::normalize(vec2(step.y, -step.x) + 1e-9f);
  };
  const vec2 own = ownNormal(segment);
  if (neighbour < 0 || neighbour + 1 >= std::ssize(outline)) return own;
  return glm::dot(own, ownNormal(neighbour)) > 0.55f ? glm::normalize(own + ownNormal(neighbour)) : own;
}

// Returns a point on a smooth curve through the given points. If `place` is a whole number, this is the point
// with that index.
vec2 PointOnCurve(std::span<const vec2> points, float place) {
  const int last = static_cast<int>(points.size()) - 1, i = std::clamp(static_cast<int>(place), 0, last - 1);
  const vec2 before = points[std::max(i - 1, 0)], from = points[i], to = points[i + 1];
  const vec2 after = points[std::min(i + 2, last)];
  const float t = place - i;
  return from +
         t / 2 *
             (to - before +
              t * (2.f * before - 5.f * from + 4.f * to - after + t * (3.f * (from - to) + after - before)));
}

}  // namespace

ShapeBuilder::ShapeBuilder(std::vector<Face>& faces, const glm::mat4& transform, int material, float seed)
    : faces_(faces),
      transform_(transform),
      normalTransform_(glm::transpose(glm::inverse(glm::mat3(transform)))),
      scale_(glm::length(vec3(transform[0]))),
      material_(material),
      seed_(seed) {}

void ShapeBuilder::AddFace(std::array<Corner, 3> corners, vec2 extent, bool edged) {
  for (Corner& corner : corners) {
    corner.position = transform_ * vec4(corner.position, 1);
    corner.normal = glm::normalize(normalTransform_ * corner.normal);
  }
  const vec3 origin = corners[0].position;
  if (glm::length(glm::cross(corners[1].position - origin, corners[2].position - origin)) < 1e-9f) return;
  faces_.push_back({corners, extent, material_, seed_, edged});
}

void ShapeBuilder::AddNet(int columns, int rows, vec2 extent, auto corner) {
  for (int row = 0; row < rows; ++row) {
    for (int column = 0; column < columns; ++column) {
      const Corner first = corner(column, row), opposite = corner(column + 1, row + 1);
      AddFace({first, corner(column + 1, row), opposite}, extent, false);
      AddFace({first, opposite, corner(column, row + 1)}, extent, false);
    }
  }
}

void ShapeBuilder::AddSide(vec3 origin, vec3 across, vec3 up) {
  const vec3 worldAcross = transform_ * vec4(across, 0), worldUp = transform_ * vec4(up, 0);
  const vec2 extent(glm::length(worldAcross), glm::length(worldUp));
  if (extent.x * extent.y <= 0) return;
  const vec3 start = transform_ * vec4(origin, 1);
  const vec2 offset = vec2(glm::dot(start, worldAcross), glm::dot(start, worldUp)) / extent;
  const auto corner = [&](float x, float y) {
    return Corner{origin + across * x + up * y, glm::cross(across, up), {x, y}, offset + extent * vec2(x, y)};
  };
  const bool edged = std::min(extent.x, extent.y) < 0.95f && std::max(extent.x, extent.y) < 3.5f;
  AddFace({corner(0, 0), corner(1, 0), corner(1, 1)}, extent, edged);
  AddFace({corner(0, 0), corner(1, 1), corner(0, 1)}, extent, edged);
}

void ShapeBuilder::AddBox(vec3 size) {
  if (std::min({size.x, size.y, size.z}) <= 0) return;
  const vec3 x(size.x, 0, 0), y(0, size.y, 0), z(0, 0, size.z), near = (z - x) / 2.f;
  AddSide(near, x, y);
  AddSide(near + x, -z, y);
  AddSide(near + x - z, -x, y);
  AddSide(near - z, z, y);
  AddSide(near + y, x, -z);
  AddSide(near - z, x, z);
}

void ShapeBuilder::AddLathe(std::span<const vec2> outline, int sides) {
  float largestRadius = 0, length = 0, lengthSoFar = 0;
  for (size_t i = 0; i < outline.size(); ++i) {
    largestRadius = std::max(largestRadius, outline[i].x);
    if (i > 0) length += glm::distance(outline[i - 1], outline[i]);
  }
  if (sides == 0) sides = SideCountFor(largestRadius * scale_);
  const vec2 extent = vec2(2 * pi * largestRadius, length) * scale_;
  for (int segment = 0; segment + 1 < std::ssize(outline); ++segment) {
    const float step = glm::distance(outline[segment], outline[segment + 1]);
    AddNet(sides, 1, extent, [&](int column, int end) {
      const vec2 fraction(static_cast<float>(column) / sides, (lengthSoFar + step * end) / length);
      const vec2 point = outline[segment + end],
                 normal = SegmentNormal(outline, segment, segment + end * 2 - 1);
      const vec3 out(-std::sin(fraction.x * 2 * pi), 0, -std::cos(fraction.x * 2 * pi)), up(0, 1, 0);
      return Corner{out * point.x + up * point.y, out * normal.x + up * normal.y, fraction,
                    fraction * extent};
    });
    lengthSoFar += step;
  }
}

void ShapeBuilder::AddBall(vec3 radii) {
  const float largest = std::max({radii.x, radii.y, radii.z});
  const int rows = std::max(5, SideCountFor(largest * scale_) / 2);
  std::vector<vec2> outline;
  for (int row = 0; row <= rows; ++row) {
    outline.push_back(vec2(std::sin(pi * row / rows), -std::cos(pi * row / rows)) * largest);
  }
  ShapeBuilder(faces_, glm::scale(transform_, radii / largest), material_, seed_).AddLathe(outline, 0);
}

void ShapeBuilder::AddRod(vec3 from, vec3 to, float radius, float endRadius) {
  const float length = glm::distance(from, to);
  if (length <= 0) return;
  const vec3 up = (to - from) / length;
  const vec3 across = glm::normalize(glm::cross(up, std::abs(up.z) < 0.9f ? vec3(0, 0, 1) : vec3(1, 0, 0)));
  const glm::mat4 own(vec4(across, 0), vec4(up, 0), vec4(glm::cross(across, up), 0), vec4(from, 1));
  const vec2 outline[] = {{0, 0}, {radius, 0}, {endRadius, length}, {0, length}};
  ShapeBuilder(faces_, transform_ * own, material_, seed_).AddLathe(outline, 0);
}

void ShapeBuilder::AddRing(float radius, float thickness, float fromDegrees, float toDegrees) {
  const float sweep = glm::radians(toDegrees - fromDegrees);
  const int columns = std::max(4, static_cast<int>(SideCountFor(radius * scale_) * std::abs(sweep) / 4));
  const int rows = SideCountFor(thickness * scale_);
  const vec2 extent = vec2(radius * std::abs(sweep), 2 * pi * thickness) * scale_;
  AddNet(columns, rows, extent, [&](int column, int row) {
    const vec2 fraction = vec2(column, row) / vec2(columns, rows);
    const float angle = glm::radians(fromDegrees) + sweep * fraction.x;
    const vec3 out(std::cos(angle), std::sin(angle), 0);
    const vec3 normal = out * std::cos(fraction.y * 2 * pi) + vec3(0, 0, std::sin(fraction.y * 2 * pi));
    return Corner{out * radius + normal * thickness, normal, fraction, fraction * extent};
  });
}

void ShapeBuilder::AddTube(std::span<const vec2> points, float radius, float endRadius) {
  constexpr int stepsPerPoint = 6;
  const int segments = static_cast<int>(points.size()) - 1;
  const int columns = segments * stepsPerPoint, rows = SideCountFor(std::max(radius, endRadius) * scale_);
  const vec2 extent = vec2(glm::distance(points[0], points[1]) * segments, 2 * pi * radius) * scale_;
  AddNet(columns, rows, extent, [&](int column, int row) {
    const vec2 fraction = vec2(column, row) / vec2(columns, rows);
    const float place = fraction.x * segments;
    const vec2 way =
        glm::normalize(PointOnCurve(points, place + 0.01f) - PointOnCurve(points, place - 0.01f));
    const vec3 normal(vec2(way.y, -way.x) * std::cos(fraction.y * 2 * pi), std::sin(fraction.y * 2 * pi));
    const vec3 position =
        vec3(PointOnCurve(points, place), 0) + normal * glm::mix(radius, endRadius, fraction.x);
    return Corner{position, normal, fraction, fraction * extent};
  });
  for (const auto& [end, endsRadius] :
       {std::pair(points.front(), radius), std::pair(points.back(), endRadius)}) {
    ShapeBuilder(faces_, glm::translate(transform_, vec3(end, 0)), material_, seed_)
        .AddBall(vec3(endsRadius));
  }
}

void ShapeBuilder::AddSheet(vec2 size, float folds, float foldDepth, float bend, float gather) {
  const int columns = std::max(1, static_cast<int>(folds * 10));
  const int rows = bend != 0 || gather != 0 || folds > 0 ? 8 : 1;
  const auto position = [&](vec2 fraction) {
    const float sway = 4 * Noise(vec2(fraction.x * folds * 0.8f + seed_ * 50, fraction.y * 1.3f));
    const float fold = folds > 0 ? foldDepth * std::sin(fraction.x * folds * 2 * pi + sway) : 0;
    const float width = size.x * (1 - gather * glm::smoothstep(0.f, 0.7f, 1 - fraction.y));
    const float angle = glm::radians(bend) + 1e-3f, radius = size.y / angle;
    const float half = std::sin(angle * fraction.y / 2);
    return vec3(fraction.x * width - size.x / 2, radius * std::sin(angle * fraction.y),
                fold + 2 * radius * half * half);
  };
  AddNet(columns, rows, size * scale_, [&](int column, int row) {
    const vec2 fraction = vec2(column, row) / vec2(columns, rows);
    const vec3 here = position(fraction);
    const vec3 normal =
        glm::cross(position(fraction + vec2(0.002f, 0)) - here, position(fraction + vec2(0, 0.01f)) - here);
    return Corner{here, normal, fraction, fraction * size * scale_};
  });
}

void ShapeBuilder::AddSlab(std::span<const vec2> outline, float depth) {
  vec2 low = outline[0], high = outline[0];
  for (const vec2 point : outline) low = glm::min(low, point), high = glm::max(high, point);
  const vec2 offset(glm::dot(vec3(transform_[3]), vec3(transform_[0])),
                    glm::dot(vec3(transform_[3]), vec3(transform_[1])));
  for (size_t i = 0; i < outline.size(); ++i) {
    const vec2 point = outline[i], next = outline[(i + 1) % outline.size()];
    AddSide(vec3(point, -depth / 2), vec3(next - point, 0), vec3(0, 0, depth));
    for (const float z : {-depth / 2, depth / 2}) {
      const auto corner = [&](vec2 at) {
        return Corner{vec3(at, z), vec3(0, 0, 1), (at - low) / (high - low), at * scale_ + offset};
      };
      AddFace({corner(outline[0]), corner(point), corner(next)}, (high - low) * scale_, false);
    }
  }
}

}  // namespace ContentBuilder
