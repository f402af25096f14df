#include "museum/world/characters/look/FigureShape.h"

#include "engine/base/Rotation.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

using Kind = FigureShape::Kind;

constexpr int kFewestSegments = 6, kSwatchesAcross = 4;
constexpr float kHeadWidth = 0.6f;

int SegmentsFor(const FigureShape& shape, int segmentsOfHead) {
  const auto widest = std::ranges::max_element(shape.profile, {}, &Vec2::x);
  const float width = widest == shape.profile.end() ? 1 : 2 * widest->x;
  const float share = std::sqrt(width * std::max(shape.size.x, shape.size.z) / kHeadWidth);
  return std::clamp(2 * RoundToInt(static_cast<float>(segmentsOfHead) / 2 * share),
                    std::min(kFewestSegments, segmentsOfHead / 2), segmentsOfHead);
}

// Joins vertices that lie in rows from bottom to top, each from left to right as seen from outside.
void JoinRows(MeshShape& mesh, uint32_t rowLength) {
  auto& indices = mesh.submeshes.emplace_back();
  for (uint32_t corner = 0; corner + rowLength < mesh.positions.size(); ++corner) {
    const uint32_t above = corner + rowLength;
    if ((corner + 1) % rowLength == 0) continue;
    // A row may be a single point.
    const auto& at = mesh.positions;
    if (at[above] != at[above + 1]) indices.insert(indices.end(), {corner, above, above + 1});
    if (at[corner] != at[corner + 1]) indices.insert(indices.end(), {corner, above + 1, corner + 1});
  }
}

MeshShape Turned(const FigureShape& shape, int segments) {
  MeshShape mesh;
  const auto& profile = shape.profile;
  for (size_t row = 0; row < profile.size(); ++row) {
    const Vec2 slope = profile[std::min(row + 1, profile.size() - 1)] - profile[row > 0 ? row - 1 : 0];
    for (int segment = 0; segment <= segments; ++segment) {
      const Quat turn = FromYaw(-360.f * static_cast<float>(segment) / static_cast<float>(segments));
      mesh.positions.push_back(turn * Vec3(0, profile[row].y, profile[row].x));
      mesh.normals.push_back(turn * DirectionOf({0, -slope.x, slope.y}));
      mesh.colors.push_back(Color().WithAlpha(row < shape.opacities.size() ? shape.opacities[row] : 1));
    }
  }
  JoinRows(mesh, static_cast<uint32_t>(segments) + 1);
  return mesh;
}

MeshShape Patch(const FigureShape& shape, int segments) {
  const auto within = [](Vec4 area, Vec2 share) { return glm::mix(Vec2(area), Vec2(area.z, area.w), share); };
  MeshShape mesh;
  for (int row = 0; row <= segments; ++row) {
    for (int column = 0; column <= segments; ++column) {
      const Vec2 share = Vec2(column, row) / static_cast<float>(segments),
                 angles = within(shape.degrees, share);
      mesh.normals.push_back(FromEuler({-angles.y, -angles.x, 0}) * kForward);
      mesh.positions.push_back(mesh.normals.back() / 2.f);
      mesh.uvs.push_back(within(shape.picture, share));
    }
  }
  JoinRows(mesh, static_cast<uint32_t>(segments) + 1);
  return mesh;
}

// Without the points that bend the outline by less than that.
FigureShape Simplified(FigureShape shape, float least) {
  auto& profile = shape.profile;
  const auto bend = [&](size_t i) {
    const Vec2 way = (profile[i] - profile[i - 1]) * Vec2(shape.size),
               past = (profile[i + 1] - profile[i - 1]) * Vec2(shape.size);
    return std::abs(way.x * past.y - way.y * past.x) / glm::length(past);
  };
  for (size_t i = 1; shape.opacities.empty() && i + 1 < profile.size();) {
    if (bend(i) < least) {
      profile.erase(profile.begin() + static_cast<ptrdiff_t>(i));
    } else {
      ++i;
    }
  }
  return shape;
}

// From left to right it shows the whole swatch, and from top to bottom what `shade` says.
MeshShape InSwatch(MeshShape mesh, const FigureShape& shape) {
  constexpr float kMargin = 0.1f;  // of a swatch
  const Vec2 swatch(shape.swatch % kSwatchesAcross, shape.swatch / kSwatchesAcross);
  const Box bounds = Box::Around(mesh.positions);
  mesh.uvs.clear();
  for (const Vec3 place : mesh.positions) {
    const Vec3 at = (place - bounds.min) / glm::max(bounds.max - bounds.min, 1e-3f);
    const float dark = shape.shade.x * (1 - at.y) * (1 - at.y) + shape.shade.y * at.y * at.y;
    const Vec2 shown = (swatch + kMargin + Vec2(at.x, dark) * (1 - 2 * kMargin)) / float{kSwatchesAcross};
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
    case Kind::Patch:
      return Patch(shape, segmentsOfHead * 3 / 8);
    default:
      return InSwatch(MeshShape::Ball(segments), shape);
  }
}

}  // namespace

MeshShape Joined(const std::vector<FigureShape>& shapes, const FigureDetail& detail) {
  const Mat4 mirror = PlaceMatrix(Vec3(0), kUnturned, {-1, 1, 1});
  MeshShape joined;
  for (const FigureShape& shape : shapes) {
    const MeshShape mesh = MeshOf(Simplified(shape, detail.smallest / 2), detail.segments);
    const Vec3 size = Box::Around(mesh.positions).Size() * shape.size;
    if (std::max({size.x, size.y, size.z}) < detail.smallest) continue;
    const Mat4 place = PlaceMatrix(shape.at, FromEuler(shape.turn), shape.size);
    joined.Append(mesh, place);
    if (shape.mirrored) joined.Append(mesh, mirror * place);
  }
  return joined;
}

}  // namespace Vantorel::Museum
