#include "scenes/ShapeBuilder.h"

#include <glm/gtc/matrix_transform.hpp>
#include <numbers>

namespace ContentBuilder {

namespace {

constexpr float pi = std::numbers::pi_v<float>;

int SidesFor(float radius) {
  return std::clamp(static_cast<int>(std::sqrt(radius) * 64), 6, 40);
}

// Returns the normal of one segment of an outline at the end where it meets the segment `neighbour`. The
// normals of both segments are averaged, unless they form a sharp edge.
vec2 NormalOf(std::span<const vec2> outline, int stretch, int neighbour) {
  const auto straight = [&](int i) {
    const vec2 step = outline[i + 1] - outline[i];
    return glm::normalize(vec2(step.y, -step.x) + 1e-9f);
  };
  const vec2 own = straight(stretch);
  if (neighbour < 0 || neighbour + 1 >= std::ssize(outline)) return own;
  return glm::dot(own, straight(neighbour)) > 0.55f ? glm::normalize(own + straight(neighbour)) : own;
}

// Returns a point on a smooth curve through the given points. If `place` is a whole number, this is the point
// with that index.
vec2 Along(std::span<const vec2> points, float place) {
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

ShapeBuilder::ShapeBuilder(std::vector<Face>& faces, const glm::mat4& frame, int material, float seed)
    : faces_(faces),
      frame_(frame),
      normalFrame_(glm::transpose(glm::inverse(glm::mat3(frame)))),
      scale_(glm::length(vec3(frame[0]))),
      material_(material),
      seed_(seed) {}

void ShapeBuilder::Add(std::array<Corner, 3> corners, vec2 extent, bool edged) {
  for (Corner& corner : corners) {
    corner.position = frame_ * vec4(corner.position, 1);
    corner.normal = glm::normalize(normalFrame_ * corner.normal);
  }
  const vec3 origin = corners[0].position;
  if (glm::length(glm::cross(corners[1].position - origin, corners[2].position - origin)) < 1e-9f) return;
  faces_.push_back({corners, extent, material_, seed_, edged});
}

void ShapeBuilder::Net(int columns, int rows, vec2 extent, auto corner) {
  for (int row = 0; row < rows; ++row) {
    for (int column = 0; column < columns; ++column) {
      const Corner first = corner(column, row), opposite = corner(column + 1, row + 1);
      Add({first, corner(column + 1, row), opposite}, extent, false);
      Add({first, opposite, corner(column, row + 1)}, extent, false);
    }
  }
}

void ShapeBuilder::Side(vec3 origin, vec3 across, vec3 up) {
  const vec3 worldAcross = frame_ * vec4(across, 0), worldUp = frame_ * vec4(up, 0);
  const vec2 extent(glm::length(worldAcross), glm::length(worldUp));
  if (extent.x * extent.y <= 0) return;
  const vec3 start = frame_ * vec4(origin, 1);
  const vec2 offset = vec2(glm::dot(start, worldAcross), glm::dot(start, worldUp)) / extent;
  const auto corner = [&](float x, float y) {
    return Corner{origin + across * x + up * y, glm::cross(across, up), {x, y}, offset + extent * vec2(x, y)};
  };
  const bool edged = std::min(extent.x, extent.y) < 0.95f && std::max(extent.x, extent.y) < 3.5f;
  Add({corner(0, 0), corner(1, 0), corner(1, 1)}, extent, edged);
  Add({corner(0, 0), corner(1, 1), corner(0, 1)}, extent, edged);
}

void ShapeBuilder::Box(vec3 size) {
  if (std::min({size.x, size.y, size.z}) <= 0) return;
  const vec3 x(size.x, 0, 0), y(0, size.y, 0), z(0, 0, size.z), near = (z - x) / 2.f;
  Side(near, x, y);
  Side(near + x, -z, y);
  Side(near + x - z, -x, y);
  Side(near - z, z, y);
  Side(near + y, x, -z);
  Side(near - z, x, z);
}

void ShapeBuilder::Lathe(std::span<const vec2> outline, int sides) {
  float widest = 0, length = 0, done = 0;
  for (size_t i = 0; i < outline.size(); ++i) {
    widest = std::max(widest, outline[i].x);
    if (i > 0) length += glm::distance(outline[i - 1], outline[i]);
  }
  if (sides == 0) sides = SidesFor(widest * scale_);
  const vec2 extent = vec2(2 * pi * widest, length) * scale_;
  for (int stretch = 0; stretch + 1 < std::ssize(outline); ++stretch) {
    const float step = glm::distance(outline[stretch], outline[stretch + 1]);
    Net(sides, 1, extent, [&](int column, int end) {
      const vec2 share(static_cast<float>(column) / sides, (done + step * end) / length);
      const vec2 point = outline[stretch + end], normal = NormalOf(outline, stretch, stretch + end * 2 - 1);
      const vec3 out(-std::sin(share.x * 2 * pi), 0, -std::cos(share.x * 2 * pi)), up(0, 1, 0);
      return Corner{out * point.x + up * point.y, out * normal.x + up * normal.y, share, share * extent};
    });
    done += step;
  }
}

void ShapeBuilder::Ball(vec3 radii) {
  const float largest = std::max({radii.x, radii.y, radii.z});
  const int rows = std::max(5, SidesFor(largest * scale_) / 2);
  std::vector<vec2> outline;
  for (int row = 0; row <= rows; ++row) {
    outline.push_back(vec2(std::sin(pi * row / rows), -std::cos(pi * row / rows)) * largest);
  }
  ShapeBuilder(faces_, glm::scale(frame_, radii / largest), material_, seed_).Lathe(outline, 0);
}

void ShapeBuilder::Rod(vec3 from, vec3 to, float radius, float endRadius) {
  const float length = glm::distance(from, to);
  if (length <= 0) return;
  const vec3 up = (to - from) / length;
  const vec3 across = glm::normalize(glm::cross(up, std::abs(up.z) < 0.9f ? vec3(0, 0, 1) : vec3(1, 0, 0)));
  const glm::mat4 own(vec4(across, 0), vec4(up, 0), vec4(glm::cross(across, up), 0), vec4(from, 1));
  const vec2 outline[] = {{0, 0}, {radius, 0}, {endRadius, length}, {0, length}};
  ShapeBuilder(faces_, frame_ * own, material_, seed_).Lathe(outline, 0);
}

void ShapeBuilder::Ring(float radius, float thickness, float fromDegrees, float toDegrees) {
  const float sweep = glm::radians(toDegrees - fromDegrees);
  const int columns = std::max(4, static_cast<int>(SidesFor(radius * scale_) * std::abs(sweep) / 4));
  const int rows = SidesFor(thickness * scale_);
  const vec2 extent = vec2(radius * std::abs(sweep), 2 * pi * thickness) * scale_;
  Net(columns, rows, extent, [&](int column, int row) {
    const vec2 share = vec2(column, row) / vec2(columns, rows);
    const float angle = glm::radians(fromDegrees) + sweep * share.x;
    const vec3 out(std::cos(angle), std::sin(angle), 0);
    const vec3 normal = out * std::cos(share.y * 2 * pi) + vec3(0, 0, std::sin(share.y * 2 * pi));
    return Corner{out * radius + normal * thickness, normal, share, share * extent};
  });
}

void ShapeBuilder::Tube(std::span<const vec2> points, float radius, float endRadius) {
  constexpr int stepsPerPoint = 6;
  const int stretches = static_cast<int>(points.size()) - 1;
  const int columns = stretches * stepsPerPoint, rows = SidesFor(std::max(radius, endRadius) * scale_);
  const vec2 extent = vec2(glm::distance(points[0], points[1]) * stretches, 2 * pi * radius) * scale_;
  Net(columns, rows, extent, [&](int column, int row) {
    const vec2 share = vec2(column, row) / vec2(columns, rows);
    const float place = share.x * stretches;
    const vec2 way = glm::normalize(Along(points, place + 0.01f) - Along(points, place - 0.01f));
    const vec3 normal(vec2(way.y, -way.x) * std::cos(share.y * 2 * pi), std::sin(share.y * 2 * pi));
    const vec3 position = vec3(Along(points, place), 0) + normal * glm::mix(radius, endRadius, share.x);
    return Corner{position, normal, share, share * extent};
  });
  for (const auto& [end, endsRadius] :
       {std::pair(points.front(), radius), std::pair(points.back(), endRadius)}) {
    ShapeBuilder(faces_, glm::translate(frame_, vec3(end, 0)), material_, seed_).Ball(vec3(endsRadius));
  }
}

void ShapeBuilder::Sheet(vec2 size, float folds, float foldDepth, float bend, float gather) {
  const int columns = std::max(1, static_cast<int>(folds * 10));
  const int rows = bend != 0 || gather != 0 || folds > 0 ? 8 : 1;
  const auto position = [&](vec2 share) {
    const float sway = 4 * Noise(vec2(share.x * folds * 0.8f + seed_ * 50, share.y * 1.3f));
    const float fold = folds > 0 ? foldDepth * std::sin(share.x * folds * 2 * pi + sway) : 0;
    const float width = size.x * (1 - gather * glm::smoothstep(0.f, 0.7f, 1 - share.y));
    const float angle = glm::radians(bend) + 1e-3f, radius = size.y / angle;
    const float half = std::sin(angle * share.y / 2);
    return vec3(share.x * width - size.x / 2, radius * std::sin(angle * share.y),
                fold + 2 * radius * half * half);
  };
  Net(columns, rows, size * scale_, [&](int column, int row) {
    const vec2 share = vec2(column, row) / vec2(columns, rows);
    const vec3 here = position(share);
    const vec3 normal =
        glm::cross(position(share + vec2(0.002f, 0)) - here, position(share + vec2(0, 0.01f)) - here);
    return Corner{here, normal, share, share * size * scale_};
  });
}

void ShapeBuilder::Slab(std::span<const vec2> outline, float depth) {
  vec2 low = outline[0], high = outline[0];
  for (const vec2 point : outline) low = glm::min(low, point), high = glm::max(high, point);
  const vec2 offset(glm::dot(vec3(frame_[3]), vec3(frame_[0])), glm::dot(vec3(frame_[3]), vec3(frame_[1])));
  for (size_t i = 0; i < outline.size(); ++i) {
    const vec2 point = outline[i], next = outline[(i + 1) % outline.size()];
    Side(vec3(point, -depth / 2), vec3(next - point, 0), vec3(0, 0, depth));
    for (const float z : {-depth / 2, depth / 2}) {
      const auto corner = [&](vec2 at) {
        return Corner{vec3(at, z), vec3(0, 0, 1), (at - low) / (high - low), at * scale_ + offset};
      };
      Add({corner(outline[0]), corner(point), corner(next)}, (high - low) * scale_, false);
    }
  }
}

}  // namespace ContentBuilder
