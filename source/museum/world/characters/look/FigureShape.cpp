#include "museum/world/characters/look/FigureShape.h"

#include "engine/base/Rotation.h"
#include "engine/render/Lathe.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

using Kind = FigureShape::Kind;

constexpr int kFewestSegments = 6, kSegmentsOfWire = 4, kSwatchesInRow = 4;
// Thinner tubes, such as fingers, straps and glasses, need fewer segments.
constexpr float kRadiusOfWire = 0.022f;
constexpr float kSwatch = 1 / 8.f;  // width of a colour field as a fraction of the skin's texture
// Fraction of a picture that is left out at each edge, because distant pictures are mixed with their
// neighbours there.
constexpr float kEdge = 0.02f;
constexpr float kHeadWidth = 0.6f;
// These shapes need more segments than others, because they lie close to the head.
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

// Returns the height of the lower edge at a fraction of the way round, on a smooth line through the given
// heights.
float HemAt(const std::vector<float>& hem, float share) {
  const size_t count = hem.size();
  const float place = share * static_cast<float>(count);
  const auto before = static_cast<size_t>(place);
  return glm::mix(hem[before % count], hem[(before + 1) % count],
                  glm::smoothstep(0.f, 1.f, place - static_cast<float>(before)));
}

OutlinePoint PointOf(const std::vector<Vec2>& profile, size_t row) {
  // An outline that closes at the top is round there, so the normal points upwards.
  if (row + 1 == profile.size() && profile[row].x == 0) return {profile[row], {0, 1}};
  const Vec2 way = profile[std::min(row + 1, profile.size() - 1)] - profile[row > 0 ? row - 1 : 0];
  return {profile[row], Vec2(DirectionOf({way.y, -way.x, 0}))};
}

// Like the function above, but the outline begins at the height `begin`. Its rows are distributed over the
// remaining height.
OutlinePoint PointOf(const std::vector<Vec2>& profile, size_t row, float begin) {
  const float bottom = profile.front().y, top = profile.back().y;
  const float height = glm::mix(begin, top, (profile[row].y - bottom) / (top - bottom));
  // Two points of the same height at the bottom are a thick edge, which keeps its shape.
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
    // The rotation is continued from row to row, because the tube would be twisted otherwise where its path
    // goes down again.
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
  JoinRows(mesh, static_cast<uint32_t>(segments) + 1);
  return mesh;
}

// Returns a point on the ball of the face. `degrees` are the angles to the right and up from its middle.
Vec3 OnFace(Vec2 degrees) {
  return FromEuler({-degrees.y, -degrees.x, 0}) * kForward / 2.f;
}

Vec2 Within(Vec4 area, Vec2 share) {
  return glm::mix(Vec2(area), Vec2(area.z, area.w), share);
}

MeshShape Patch(const FigureShape& shape, int segmentsOfHead) {
  const Vec2 size = Vec2(shape.degrees.z, shape.degrees.w) - Vec2(shape.degrees);
  const float finer = shape.kind == Kind::Face ? kFinerForFace : kFinerForPatch;
  // An even number, so that one edge runs down the middle of the face.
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
  JoinRows(mesh, static_cast<uint32_t>(columns) + 1);
  return mesh;
}

// Adds folds that get deeper towards the lower edge. Inside the folds, the mesh is darker.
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
    const Vec3 round = DirectionOf({-at.z, 0, at.x});  // the direction in which `angle` grows
    normal = DirectionOf(normal - slope * round);
    at *= Vec3(out, 1, out);
    const float light = 1 - kShadow * depth / folds.y * (1 - std::cos(angle)) / 2;
    mesh.colors[i] = Color(light, light, light);
  }
}

// Bends the mesh up and down in waves around its axis, as in the brim of a hat. The waves get higher towards
// the outer edge.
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

// Returns the last three numbers of the rows in `build` for a height, on a smooth line through the given
// values.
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

// Applies the outline of a face as seen from the side. The protruding parts get lower smoothly towards the
// sides.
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

// Removes the points of an outline that change its shape by less than `least`.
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

// Makes an outline smoother by adding a point between every two. Corners and straight lines stay as they are.
template <class Point>
void Round(std::vector<Point>& outline) {
  // Cosine of the largest angle by which a curve turns at a point; a larger angle is a corner.
  constexpr float kSharpest = 0.6f;
  if (outline.size() < 3) return;
  const auto unit = [](const Point& way) { return way / std::max(glm::length(way), 1e-6f); };
  const auto way = [&](size_t i) { return outline[i + 1] - outline[i]; };
  // Returns the direction of the curve at the point `i`, with the length of the given stretch.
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
  // Wires are simplified less than other shapes, so that glasses stay round.
  if (shape.kind == Kind::Wire) Simplify(shape.path, Vec4(shape.size, 1), least / 3);
  shape.isFine &= least == 0;
  return shape;
}

// Sets the texture coordinates. A solid without a picture shows its swatch, one of the colour fields in the
// skin's texture. From left to right, it shows the whole field, and from top to bottom the part that `shade`
// selects.
MeshShape InSwatch(MeshShape mesh, const FigureShape& shape) {
  if (shape.picture != Vec4(0)) {
    for (Vec2& uv : mesh.uvs) uv = Within(shape.picture, glm::mix(Vec2(kEdge), Vec2(1 - kEdge), uv));
    return mesh;
  }
  constexpr float kMargin = 0.1f;  // left out at each edge, as a fraction of the swatch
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

bool IsOnFace(const FigureShape& shape) {
  return shape.kind == Kind::Face || shape.kind == Kind::Patch || shape.kind == Kind::Wire;
}

MeshShape Joined(const std::vector<FigureShape>& shapes, const FigureFace& face, const FigureDetail& detail) {
  const Mat4 mirror = PlaceMatrix(Vec3(0), kUnturned, {-1, 1, 1});
  MeshShape joined;
  for (FigureShape shape : shapes) {
    if (IsOnFace(shape)) {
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
    if (IsOnFace(shape)) StandOut(mesh, face.profile);
    const Vec3 size = Box::Around(mesh.positions).Size() * shape.size;
    if (std::max({size.x, size.y, size.z}) < detail.smallest) continue;
    const Mat4 place = PlaceMatrix(shape.at, FromEuler(shape.turn), shape.size);
    joined.Append(mesh, place, shape.color);
    if (shape.mirrored) joined.Append(mesh, mirror * place, shape.color);
  }
  return MeshShape(joined);  // copied, because the copy has no unused capacity
}

}  // namespace Vantorel::Museum
