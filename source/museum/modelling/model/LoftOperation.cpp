#include "museum/modelling/model/LoftOperation.h"

#include <numbers>

namespace Vantorel::Modelling {
namespace {

constexpr float kLongestTiledSegment = 1000;

struct Point {
  Vec3 place;
  SmoothingContribution smoothing;
};
struct TextureRange {
  float bottom = 0, top = 1;
};

TextureRange RangeOf(const LoftOperation& loft, const LoftOperation* reference) {
  if (!reference || reference == &loft) return {};
  if (loft.Path.empty() || reference->Path.empty()) throw ModelError("a pegged loft has an empty Path");
  const float height = reference->Offset.y, bottom = loft.Path.front().y - reference->Path.front().y;
  if (height == 0) return {};
  return {bottom / height, (bottom + loft.Offset.y) / height};
}

std::vector<Point> PlainPoints(const LoftOperation& loft) {
  std::vector<Point> points;
  for (size_t i = 0; i < loft.Path.size(); ++i) points.push_back({loft.Path[i], loft.Smoothing[i]});
  return points;
}

// Splits the path into segments that are at most 1 unit long. Each point between two segments occurs twice.
// This results in quads of zero width, which also count in CustomUvs.
std::vector<Point> TiledPoints(const LoftOperation& loft) {
  std::vector<Point> points;
  for (size_t i = 1; i < loft.Path.size(); ++i) {
    const Vec3 from = loft.Path[i - 1], to = loft.Path[i];
    const float length = glm::distance(from, to);
    if (length > kLongestTiledSegment) break;
    points.push_back({from, loft.Smoothing[i - 1]});
    for (float cut = 1; cut < length; ++cut)
      points.insert(points.end(), 2, {from + (to - from) / length * cut, loft.Smoothing[i - 1]});
    points.push_back({to, loft.Smoothing[i]});
  }
  return points;
}

bool IsSeenFromBehind(Vec3 from, Vec3 to, float rotationY) {
  const float yaw = rotationY > 180 ? rotationY - 360 : rotationY;
  float halfTurns = yaw / 180 + std::atan2(from.z - to.z, from.x - to.x) / std::numbers::pi_v<float>;
  while (halfTurns > 1.75f) halfTurns -= 2;
  while (halfTurns < -0.75f) halfTurns += 2;
  return halfTurns < 0.25f;
}

void AddQuad(MeshData& mesh, const LoftOperation& loft, const Point& from, const Point& to,
             TextureRange range, float rotationY) {
  struct Corner {
    Vec3 place;
    SmoothingContribution smoothing;
    float v;
  };
  std::array<Corner, 4> corners{{{from.place, from.smoothing, range.bottom},
                                 {from.place + loft.Offset, from.smoothing, range.top},
                                 {to.place + loft.Offset, to.smoothing, range.top},
                                 {to.place, to.smoothing, range.bottom}}};
  if (IsSeenFromBehind(corners[1].place, corners[2].place, rotationY) != loft.FlipFace)
    std::swap(corners[1], corners[3]);

  for (const int corner : {0, 1, 2, 2, 3, 0})
    mesh.Indices.push_back(static_cast<int>(mesh.Vertices.size()) + corner);
  const Vec3 normal = ModelUtils::TriangleToNormal(corners[0].place, corners[1].place, corners[2].place);
  for (const auto& [place, smoothing, v] : corners) {
    const Vec2 uv{place.x - place.z + 0.5f, v};
    mesh.AddVertex(place, normal, smoothing, loft.Tiled ? std::optional(uv) : std::nullopt);
  }
}

}  // namespace

MeshData LoftOperation::BuildMesh(const LoftOperation* texturePeggingReference, float rotationY) const {
  if (Smoothing.size() < Path.size()) throw ModelError("a loft's Smoothing is shorter than its Path");
  const TextureRange range = RangeOf(*this, texturePeggingReference);
  const std::vector<Point> points = Tiled ? TiledPoints(*this) : PlainPoints(*this);
  MeshData mesh;
  for (size_t i = 1; i < points.size(); ++i) AddQuad(mesh, *this, points[i - 1], points[i], range, rotationY);
  mesh.SetCustomUvs(CustomUvs);
  return mesh;
}

}  // namespace Vantorel::Modelling
