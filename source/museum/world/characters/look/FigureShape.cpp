#include "museum/world/characters/look/FigureShape.h"

#include "engine/base/Rotation.h"
#include "engine/render/Lathe.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

using Kind = FigureShape::Kind;

constexpr int kFewestSegments = 6, kSegmentsOfWire = 4, kSwatchesInRow = 4;
constexpr float kRadiusOfWire = 0.022f;  // at most: fingers, straps and glasses
constexpr float kSwatch = 1 / 8.f;       // of a skin's width
constexpr float kEdge = 0.02f;           // of a picture, which runs into its neighbour from afar
constexpr float kHeadWidth = 0.6f;
// They follow a head closely.
constexpr float kFinerForPatch = 1.5f, kFinerForFace = 1.25f, kFinerForProfile = 1.5f;

int SegmentsFor(const FigureShape& shape, int segmentsOfHead) {
  float radius = 0;
  for (const Vec2 point : shape.profile) radius = std::max(radius, point.x);
  for (const Vec4 point : shape.path) radius = std::max(radius, point.w);
  const float width = radius > 0 ? 2 * radius : 1;
  const float share = std::sqrt(width * std::max(shape.size.x, shape.size.z) / kHeadWidth);
  const bool isThin = !shape.path.empty() && radius < kRadiusOfWire;
  const int segments =
      std::clamp(2 * RoundToInt(static_cast<float>(segmentsOfHead) / 2 * share),
                 std::min(isThin ? kSegmentsOfWire : kFewestSegments, segmentsOfHead / 2), segmentsOfHead);
  return shape.isFine ? std::min(2 * segments, segmentsOfHead * 3 / 2) : segments;
}

// How high the lower edge lies at a share of the way round, in a smooth line through the given heights.
float HemAt(const std::vector<float>& hem, float share) {
  const size_t count = hem.size();
  const float place = share * static_cast<float>(count);
  const auto before = static_cast<size_t>(place);
  return glm::mix(hem[before % count], hem[(before + 1) % count],
                  glm::smoothstep(0.f, 1.f, place - static_cast<float>(before)));
}

OutlinePoint PointOf(const std::vector<Vec2>& profile, size_t row) {
  // A top that closes is round.
  if (row + 1 == profile.size() && profile[row].x == 0) return {profile[row], {0, 1}};
  const Vec2 way = profile[std::min(row + 1, profile.size() - 1)] - profile[row > 0 ? row - 1 : 0];
  return {profile[row], Vec2(DirectionOf({way.y, -way.x, 0}))};
}

// The same where the outline begins only at a height, and its rows share what is left of it.
OutlinePoint PointOf(const std::vector<Vec2>& profile, size_t row, float begin) {
  const float bottom = profile.front().y, top = profile.back().y;
  const float height = glm::mix(begin, top, (profile[row].y - bottom) / (top - bottom));
  // An edge that is turned in stays so.
  const size_t edge = profile[1].y == bottom ? 1 : 0;
  size_t above = edge + 1;
  while (above + 1 < profile.size() && profile[above].y < height) ++above;
  const OutlinePoint from = PointOf(profile, above - 1), to = PointOf(profile, above);
  const float way = std::clamp((height - from.position.y) / (to.position.y - from.position.y), 0.f, 1.f);
  const float width = glm::mix(from.position.x, to.position.x, way);
  return {{row < edge ? width * profile[0].x / profile[1].x : width, height},
          glm::mix(from.normal, to.normal, way)};
}

MeshShape Turned(const FigureShape& shape, int segments) {
  const auto& profile = shape.profile;
  const auto& hem = shape.hem;
  MeshShape mesh = Engine::Turned(profile.size(), segments, [&](size_t row, float round) {
    return hem.empty() ? PointOf(profile, row) : PointOf(profile, row, HemAt(hem, round));
  });
  for (const float opacity : shape.opacities)
    mesh.colors.insert(mesh.colors.end(), segments + 1, Color().WithAlpha(opacity));
  if (!mesh.colors.empty()) mesh.colors.resize(mesh.positions.size());
  return mesh;
}

MeshShape Tube(const FigureShape& shape, int segments) {
  MeshShape mesh;
  const auto& path = shape.path;
  Vec3 before = kUp;
  Quat lean = kUnturned;
  for (size_t row = 0; row < path.size(); ++row) {
    const Vec4 way = path[std::min(row + 1, path.size() - 1)] - path[row > 0 ? row - 1 : 0];
    // From row to row, so that it isn't wrung where it goes down again.
    lean = Quat(before, DirectionOf(way)) * lean;
    before = DirectionOf(way);
    const Vec3 slope = DirectionOf({glm::length(Vec3(way)), -way.w, 0});
    for (int segment = 0; segment <= segments; ++segment) {
      const float round = static_cast<float>(segment) / static_cast<float>(segments);
      const Vec3 outwards = FromYaw(-360 * round) * -kForward;
      mesh.positions.push_back(Vec3(path[row]) + lean * outwards * path[row].w);
      mesh.normals.push_back(lean * (outwards * slope.x + kUp * slope.y));
      mesh.uvs.emplace_back(round, static_cast<float>(row) / static_cast<float>(path.size() - 1));
    }
  }
  AddTrianglesBetweenRows(mesh, static_cast<uint32_t>(segments) + 1);
  return mesh;
}

// A point of a face, by degrees from its middle.
Vec3 OnFace(Vec2 degrees) {
  return FromEuler({-degrees.y, -degrees.x, 0}) * kForward / 2.f;
}

Vec2 Within(Vec4 area, Vec2 share) {
  return glm::mix(Vec2(area), Vec2(area.z, area.w), share);
}

MeshShape Patch(const FigureShape& shape, int segmentsOfHead) {
  const Vec2 size = Vec2(shape.degrees.z, shape.degrees.w) - Vec2(shape.degrees);
  const float finer = shape.kind == Kind::Face ? kFinerForFace : kFinerForPatch;
  // An even number, so that one edge runs down its middle.
  const int columns = 2 * std::max(RoundToInt(size.x / 720 * finer * static_cast<float>(segmentsOfHead)), 1);
  const int rows =
      std::max(RoundToInt(size.y / 360 * finer * kFinerForProfile * static_cast<float>(segmentsOfHead)), 2);
  const bool isOfHead = shape.kind == Kind::Face;
  MeshShape mesh;
  for (int row = 0; row <= rows; ++row) {
    for (int column = 0; column <= columns; ++column) {
      const Vec2 share = Vec2(column, row) / Vec2(columns, rows), angles = Within(shape.degrees, share);
      mesh.positions.push_back(OnFace(angles));
      mesh.normals.push_back(mesh.positions.back() * 2.f);
      mesh.uvs.push_back(isOfHead ? Vec2(0.5f + angles.x / 360, 0.5f + mesh.positions.back().y)
                                  : Within(shape.picture, share));
    }
  }
  AddTrianglesBetweenRows(mesh, static_cast<uint32_t>(columns) + 1);
  return mesh;
}

// Towards its lower edge it swings in and out all round, and lies in its own shadow where it goes in.
void Fold(MeshShape& mesh, Vec2 folds) {
  constexpr float kShadow = 0.45f;
  if (folds.x <= 0) return;
  const Box bounds = Box::Around(mesh.positions);
  mesh.colors.resize(mesh.positions.size(), Color());
  for (size_t i = 0; i < mesh.positions.size(); ++i) {
    Vec3 &at = mesh.positions[i], &normal = mesh.normals[i];
    const float depth = folds.y * (bounds.max.y - at.y) / bounds.Size().y;
    const float angle = folds.x * std::atan2(at.x, -at.z);
    const float out = 1 + depth * std::cos(angle), slope = -depth * folds.x * std::sin(angle) / out;
    const Vec3 round = DirectionOf({-at.z, 0, at.x});  // the way in which the angle grows
    normal = DirectionOf(normal - slope * round);
    at *= Vec3(out, 1, out);
    const float light = 1 - kShadow * depth / folds.y * (1 - std::cos(angle)) / 2;
    mesh.colors[i] = Color(light, light, light);
  }
}

// The farther out, the more it rises at her front and back.
void Wave(MeshShape& mesh, const std::vector<Vec2>& waves) {
  if (waves.empty()) return;
  const float widest = Box::Around(mesh.positions).max.x;
  for (size_t i = 0; i < mesh.positions.size(); ++i) {
    Vec3 &at = mesh.positions[i], &normal = mesh.normals[i];
    const float radius = std::hypot(at.x, at.z), out = radius / widest, angle = std::atan2(at.x, at.z);
    if (radius <= 0) continue;
    const Vec3 outwards = Vec3(at.x, 0, at.z) / radius, round(outwards.z, 0, -outwards.x);
    for (const Vec2 wave : waves) {
      const float height = wave.y * out * out * out;
      normal -= normal.y *
                (outwards * (3 * height * std::cos(wave.x * angle)) -
                 round * (height * wave.x * std::sin(wave.x * angle))) /
                radius;
      at.y += height * std::cos(wave.x * angle);
    }
    normal = DirectionOf(normal);
  }
}

// The shares and the way forward at a height, in a smooth line through the given ones.
Vec3 BuildAt(const std::vector<Vec4>& build, float height) {
  const auto at = [&](size_t i) { return Vec3(build[i].y, build[i].z, build[i].w); };
  size_t above = 1;
  while (above + 1 < build.size() && build[above].x < height) ++above;
  const size_t below = above - 1, last = build.size() - 1;
  const float way = std::clamp((height - build[below].x) / (build[above].x - build[below].x), 0.f, 1.f);
  const auto slope = [&](size_t i) {
    const size_t from = i > 0 ? i - 1 : 0, to = std::min(i + 1, last);
    return (at(to) - at(from)) / (build[to].x - build[from].x) * (build[above].x - build[below].x);
  };
  const float left = 1 - way;
  return at(below) * (left * left * (1 + 2 * way)) + at(above) * (way * way * (1 + 2 * left)) +
         (slope(below) * left - slope(above) * way) * (way * left);
}

void Build(MeshShape& mesh, const std::vector<Vec4>& build) {
  if (build.size() < 2) return;
  constexpr float kStep = 1e-3f;
  for (size_t i = 0; i < mesh.positions.size(); ++i) {
    Vec3 &at = mesh.positions[i], &normal = mesh.normals[i];
    const Vec3 here = BuildAt(build, at.y),
               change = (BuildAt(build, at.y + kStep) - BuildAt(build, at.y - kStep)) / (2 * kStep);
    normal.x /= here.x;
    normal.z /= here.y;
    normal.y -= normal.x * at.x * change.x + normal.z * (at.z * change.y + change.z);
    normal = DirectionOf(normal);
    at = {at.x * here.x, at.y, at.z * here.y + here.z};
  }
}

// The profile of a face, which comes forward in a soft ridge.
void StandOut(MeshShape& mesh, const std::vector<Vec4>& profile) {
  if (profile.size() < 2) return;
  constexpr float kStep = 1e-3f;
  const auto out = [&](float x, float y) {
    const Vec3 here = BuildAt(profile, y);
    const float side = std::min(std::abs(x) / here.y, 1.f);
    return here.x * (1 - side * side) * (1 - side * side);
  };
  for (size_t i = 0; i < mesh.positions.size(); ++i) {
    Vec3 &at = mesh.positions[i], &normal = mesh.normals[i];
    if (at.z < 0) continue;
    const float here = out(at.x, at.y);
    normal.x -= normal.z * (out(at.x + kStep, at.y) - here) / kStep;
    normal.y -= normal.z * (out(at.x, at.y + kStep) - here) / kStep;
    normal = DirectionOf(normal);
    at.z += here;
  }
}

// Leaves out the points that bend an outline by less than that.
template <class Point>
void Simplify(std::vector<Point>& outline, const Point& size, float least) {
  const auto bend = [&](size_t i) {
    const Point way = (outline[i] - outline[i - 1]) * size, past = (outline[i + 1] - outline[i - 1]) * size;
    return glm::length(way - past * (glm::dot(way, past) / glm::dot(past, past)));
  };
  for (size_t i = 1; i + 1 < outline.size();) {
    if (bend(i) < least) {
      outline.erase(outline.begin() + static_cast<ptrdiff_t>(i));
    } else {
      ++i;
    }
  }
}

// Puts a point of a smooth curve between any two, but leaves corners and what is straight between them.
template <class Point>
void Round(std::vector<Point>& outline) {
  constexpr float kSharpest = 0.6f;  // the cosine of how far a curve turns at a point
  if (outline.size() < 3) return;
  const auto unit = [](const Point& way) { return way / std::max(glm::length(way), 1e-6f); };
  const auto way = [&](size_t i) { return outline[i + 1] - outline[i]; };
  // How the curve runs there, as seen from the given stretch.
  const auto slope = [&](size_t i, size_t stretch) {
    const Point before = unit(way(i - 1)), after = unit(way(i));
    const bool isCorner = glm::dot(before, after) < kSharpest;
    return isCorner ? way(stretch) : unit(before + after) * glm::length(way(stretch));
  };
  std::vector<Point> rounded;
  for (size_t i = 0; i + 1 < outline.size(); ++i) {
    const bool isFirst = i == 0, isLast = i + 2 == outline.size();
    const Point begin = isFirst ? 2.f * way(i) - slope(i + 1, i) : slope(i, i),
                end = isLast ? 2.f * way(i) - slope(i, i) : slope(i + 1, i);
    rounded.push_back(outline[i]);
    if (begin != end) rounded.push_back((outline[i] + outline[i + 1]) / 2.f + (begin - end) / 8.f);
  }
  rounded.push_back(outline.back());
  outline = std::move(rounded);
}

FigureShape Simplified(FigureShape shape, float least) {
  if (shape.opacities.empty()) Simplify(shape.profile, Vec2(shape.size), least);
  if (shape.kind == Kind::Tube) Simplify(shape.path, Vec4(shape.size, 1), least);
  if (shape.kind == Kind::Wire) Simplify(shape.path, Vec4(shape.size, 1), least / 3);  // glasses stay round
  shape.isFine &= least == 0;
  return shape;
}

// Without a picture of its own it shows the whole swatch from left to right, and from top to bottom what
// `shade` says.
MeshShape InSwatch(MeshShape mesh, const FigureShape& shape) {
  if (shape.picture != Vec4(0)) {
    for (Vec2& uv : mesh.uvs) uv = Within(shape.picture, glm::mix(Vec2(kEdge), Vec2(1 - kEdge), uv));
    return mesh;
  }
  constexpr float kMargin = 0.1f;  // of a swatch
  const Vec2 swatch(shape.swatch % kSwatchesInRow, shape.swatch / kSwatchesInRow);
  const Box bounds = Box::Around(mesh.positions);
  mesh.uvs.clear();
  for (const Vec3 place : mesh.positions) {
    const Vec3 at = (place - bounds.min) / glm::max(bounds.max - bounds.min, 1e-3f);
    const float dark = shape.shade.x * (1 - at.y) * (1 - at.y) + shape.shade.y * at.y * at.y;
    const Vec2 shown = (swatch + kMargin + Vec2(at.x, dark) * (1 - 2 * kMargin)) * kSwatch;
    mesh.uvs.emplace_back(shown.x, 1 - shown.y);
  }
  return mesh;
}

MeshShape MeshOf(const FigureShape& shape, int segmentsOfHead) {
  const int segments = SegmentsFor(shape, segmentsOfHead);
  switch (shape.kind) {
    case Kind::Cube:
      return InSwatch(MeshShape::Cube(), shape);
    case Kind::Cylinder:
      return InSwatch(MeshShape::Cylinder(segments), shape);
    case Kind::Turned:
      return InSwatch(Turned(shape, segments), shape);
    case Kind::Tube:
    case Kind::Wire:
      return InSwatch(Tube(shape, segments), shape);
    case Kind::Patch:
      return Patch(shape, segmentsOfHead);
    case Kind::Face:
      if (shape.degrees != Vec4(0)) return InSwatch(Patch(shape, segmentsOfHead), shape);
      [[fallthrough]];
    default:
      return InSwatch(MeshShape::Ball(segments), shape);
  }
}

}  // namespace

bool LiesOnFace(const FigureShape& shape) {
  return shape.kind == Kind::Face || shape.kind == Kind::Patch || shape.kind == Kind::Wire;
}

MeshShape Joined(const std::vector<FigureShape>& shapes, const FigureFace& face, const FigureDetail& detail) {
  const Mat4 mirror = PlaceMatrix(Vec3(0), kUnturned, {-1, 1, 1});
  MeshShape joined;
  for (FigureShape shape : shapes) {
    if (LiesOnFace(shape)) {
      shape.at += face.at;
      shape.size *= face.size;
      shape.build = face.build;
      for (Vec4& point : shape.path) point = Vec4(OnFace(Vec2(point)) * (1 + point.z), point.w);
    }
    shape = Simplified(shape, detail.smallest / 2.5f);
    if (detail.isRounded && shape.opacities.empty()) Round(shape.profile);
    if (detail.isRounded) Round(shape.path);
    MeshShape mesh = MeshOf(shape, detail.segments);
    Fold(mesh, shape.folds);
    Wave(mesh, shape.waves);
    Build(mesh, shape.build);
    if (LiesOnFace(shape)) StandOut(mesh, face.profile);
    const Vec3 size = Box::Around(mesh.positions).Size() * shape.size;
    if (std::max({size.x, size.y, size.z}) < detail.smallest) continue;
    const Mat4 place = PlaceMatrix(shape.at, FromEuler(shape.turn), shape.size);
    joined.Append(mesh, place, shape.color);
    if (shape.mirrored) joined.Append(mesh, mirror * place, shape.color);
  }
  return MeshShape(joined);  // which, unlike itself, takes no more room than it needs
}

}  // namespace Vantorel::Museum
