#include "museum/modelling/model/PolygonOperation.h"

#include <clipper.hpp>

#include "museum/modelling/model/Triangulate.h"

namespace Vantorel::Modelling {
namespace {

constexpr float kShear = 0.001f;
constexpr int kClipperUnit = 1000;
constexpr float kFarthestTile = 1e6f;

std::vector<Vec2> SeenFromAbove(const std::vector<Vec3>& outline, float shear) {
  std::vector<Vec2> ring;
  float shift = 0;
  for (const Vec3& point : outline) {
    ring.emplace_back(point.x + shift, point.z - shift);
    shift += shear;
  }
  return ring;
}

// Splits the outline into triangles, seen from above. If corners lie exactly above each other, this finds too
// few triangles, and a slightly sheared outline is used instead. Other outlines aren't sheared, because long,
// narrow ones would then cross themselves.
std::vector<Triangle> Fill(const std::vector<Vec3>& outline) {
  const std::vector<Triangle> triangles = Triangulate(SeenFromAbove(outline, 0));
  return triangles.size() + 2 == outline.size() ? triangles : Triangulate(SeenFromAbove(outline, kShear));
}

void BeginTriangle(MeshData& mesh) {
  for (const int corner : {0, 2, 1}) mesh.Indices.push_back(static_cast<int>(mesh.Vertices.size()) + corner);
}

// The centres of the first and the last tile that may contain a part of the polygon. The range is empty if
// `first` is greater than `last`.
struct TileRange {
  glm::ivec2 first{0}, last{-1};
};

TileRange TilesOf(const PolygonOperation& polygon) {
  Vec3 least = polygon.Boundary.front(), most = least;
  for (const Vec3& point : polygon.Boundary) {
    if (!(glm::length(point) < kFarthestTile)) throw ModelError("a tiled polygon lies too far out");
    least = glm::min(least, point);
    most = glm::max(most, point);
  }
  Vec2 first = glm::floor(Vec2(least.x, least.z)), last = glm::ceil(Vec2(most.x, most.z));
  if (polygon.SingleTile) {
    const Vec2 tile = glm::floor(Vec2(polygon.SingleTileCoord.x, polygon.SingleTileCoord.z) + 1.f);
    if (glm::clamp(tile, first, last) != tile) return {};
    first = last = tile;
  }
  return {first, last};
}

// Returns the parts of the outline that lie within a rectangle of tiles. (x, z) is the centre of its first
// tile, and `size` is the number of tiles in each direction.
ClipperLib::Paths PiecesInTiles(const ClipperLib::Path& outline, ClipperLib::cInt x, ClipperLib::cInt z,
                                glm::ivec2 size) {
  const auto left = x * kClipperUnit - kClipperUnit / 2, right = left + size.x * kClipperUnit;
  const auto front = z * kClipperUnit - kClipperUnit / 2, back = front + size.y * kClipperUnit;
  ClipperLib::Clipper clipper(ClipperLib::ioStrictlySimple);
  clipper.AddPath(outline, ClipperLib::ptSubject, true);
  clipper.AddPath({{left, front}, {right, front}, {right, back}, {left, back}}, ClipperLib::ptClip, true);
  ClipperLib::Paths pieces;
  clipper.Execute(ClipperLib::ctIntersection, pieces, ClipperLib::pftEvenOdd);
  return pieces;
}

void AddPiece(MeshData& mesh, const ClipperLib::Path& piece, float height) {
  std::vector<Vec2> ring;
  for (const auto& point : piece) ring.push_back(Vec2(point.X, point.Y) / float{kClipperUnit});
  for (const Triangle& triangle : Triangulate(ring)) {
    BeginTriangle(mesh);
    for (const int i : triangle)
      mesh.AddVertex({ring[i].x, height, ring[i].y}, {0, 1, 0}, {}, ring[i] + 0.5f);
  }
}

}  // namespace

MeshData PolygonOperation::CreateMesh() const {
  if (SmoothingY.size() < Boundary.size())
    throw ModelError("a polygon's SmoothingY is shorter than its Boundary");
  MeshData mesh;
  for (const Triangle& triangle : Fill(Boundary)) {
    const Vec3 a = Boundary[triangle[0]], b = Boundary[triangle[1]], c = Boundary[triangle[2]];
    if (a == b || b == c || c == a) continue;
    const Vec3 normal = ModelUtils::TriangleToNormal(b, a, c);
    BeginTriangle(mesh);
    for (const int i : triangle) {
      mesh.AddVertex(Boundary[i], normal, SmoothingY[i],
                     i < std::ssize(CustomUvs) ? std::optional(CustomUvs[i]) : std::nullopt);
    }
  }
  return mesh;
}

MeshData PolygonOperation::CreateTiledMesh() const {
  if (Boundary.empty()) throw ModelError("a tiled polygon has an empty Boundary");
  const auto [first, last] = TilesOf(*this);
  ClipperLib::Path outline;
  for (const Vec3& point : Boundary) {
    outline.emplace_back(static_cast<ClipperLib::cInt>(point.x * kClipperUnit),
                         static_cast<ClipperLib::cInt>(point.z * kClipperUnit));
  }
  // If no tiles are left out and there are no custom texture coordinates, build all tiles as one large tile.
  // It looks the same and is drawn much faster.
  const bool isWhole = TileAlternate <= 0 && CustomUvs.empty();
  const glm::ivec2 step = isWhole ? last - first + 1 : glm::ivec2(1);
  MeshData mesh{.OwnSubmesh = true};
  for (int x = first.x; x <= last.x; x += step.x) {
    for (int z = first.y; z <= last.y; z += step.y) {
      if (TileAlternate > 0 && (x + z + TileAlternate % 2) % 2 != 0) continue;
      for (const auto& piece : PiecesInTiles(outline, x, z, step)) AddPiece(mesh, piece, Boundary.front().y);
    }
  }
  mesh.SetCustomUvs(CustomUvs);
  return mesh;
}

}  // namespace Vantorel::Modelling
