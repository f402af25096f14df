#include "museum/modelling/model/PolygonOperation.h"

#include <clipper.hpp>

#include "museum/modelling/model/Triangulate.h"

namespace Vantorel::Modelling {
namespace {

constexpr float kShear = 0.001f;
constexpr int kClipperStepsPerUnit = 1000;
constexpr float kMaxTileDistance = 1e6f;

// Returns the outline seen from above. Each point is moved sideways by `shear` more than the one before, so
// that points exactly above each other get different positions.
std::vector<Vec2> SeenFromAbove(const std::vector<Vec3>& outline, float shear) {
  std::vector<Vec2> corners;
  float offset = 0;
  for (const Vec3& point : outline) {
    corners.emplace_back(point.x + offset, point.z - offset);
    offset += shear;
  }
  return corners;
}

// Splits the outline into triangles, seen from above. If corners lie exactly above each other, this finds too
// few triangles, and a slightly sheared outline is used instead. Other outlines aren't sheared, because long,
// narrow ones would then cross themselves.
std::vector<Triangle> TriangulateOutline(const std::vector<Vec3>& outline) {
  const std::vector<Triangle> triangles = Triangulate(SeenFromAbove(outline, 0));
  const bool isComplete = triangles.size() + 2 == outline.size();
  return isComplete ? triangles : Triangulate(SeenFromAbove(outline, kShear));
}

// Adds the indices of a triangle. The caller then adds its three vertices. The order of the indices makes the
// triangle face upwards.
void AddTriangleIndices(MeshData& mesh) {
  for (const int corner : {0, 2, 1}) mesh.Indices.push_back(static_cast<int>(mesh.Vertices.size()) + corner);
}

// A rectangle of tiles, given by the centres (x and z) of two opposite corner tiles. `firstTile` has the
// smallest coordinates, and `lastTile` the largest. By default, the rectangle contains no tiles.
struct TileRange {
  glm::ivec2 firstTile{0}, lastTile{-1};
};

// Returns a range with only one tile. If (x, z) is the given position, the tile's centre is at (floor(x) + 1,
// floor(z) + 1). Returns an empty range if `tilesOfPolygon` doesn't contain this tile.
TileRange FindTileAt(Vec3 position, const TileRange& tilesOfPolygon) {
  const Vec2 centre = glm::floor(Vec2(position.x, position.z) + 1.f);
  const Vec2 firstTile = tilesOfPolygon.firstTile, lastTile = tilesOfPolygon.lastTile;
  const bool isInPolygon = glm::clamp(centre, firstTile, lastTile) == centre;
  return isInPolygon ? TileRange{centre, centre} : TileRange{};
}

TileRange FindAllTiles(const std::vector<Vec3>& outline) {
  Vec3 minCorner = outline.front(), maxCorner = minCorner;
  for (const Vec3& point : outline) {
    if (!(glm::length(point) < kMaxTileDistance))
      throw ModelError("a tiled polygon is too far from the origin");
    minCorner = glm::min(minCorner, point);
    maxCorner = glm::max(maxCorner, point);
  }
  return {glm::floor(Vec2(minCorner.x, minCorner.z)), glm::ceil(Vec2(maxCorner.x, maxCorner.z))};
}

TileRange FindTilesToBuild(const PolygonOperation& polygon) {
  const TileRange allTiles = FindAllTiles(polygon.Boundary);
  return polygon.SingleTile ? FindTileAt(polygon.SingleTileCoord, allTiles) : allTiles;
}

// Returns the parts of the outline that lie within a rectangle of tiles.
ClipperLib::Paths ClipToTiles(const ClipperLib::Path& outline, const TileRange& tiles) {
  constexpr ClipperLib::cInt kTileSize = kClipperStepsPerUnit, kHalfTile = kTileSize / 2;
  const auto left = tiles.firstTile.x * kTileSize - kHalfTile,
             right = tiles.lastTile.x * kTileSize + kHalfTile;
  const auto front = tiles.firstTile.y * kTileSize - kHalfTile,
             back = tiles.lastTile.y * kTileSize + kHalfTile;
  ClipperLib::Clipper clipper(ClipperLib::ioStrictlySimple);
  clipper.AddPath(outline, ClipperLib::ptSubject, /*closed=*/true);
  clipper.AddPath({{left, front}, {right, front}, {right, back}, {left, back}}, ClipperLib::ptClip,
                  /*closed=*/true);
  ClipperLib::Paths pieces;
  clipper.Execute(ClipperLib::ctIntersection, pieces, ClipperLib::pftEvenOdd);
  return pieces;
}

void AddPiece(MeshData& mesh, const ClipperLib::Path& piece, float height) {
  std::vector<Vec2> corners;
  for (const auto& point : piece) corners.push_back(Vec2(point.X, point.Y) / float{kClipperStepsPerUnit});
  for (const Triangle& triangle : Triangulate(corners)) {
    AddTriangleIndices(mesh);
    for (const int i : triangle)
      mesh.AddVertex({corners[i].x, height, corners[i].y}, {0, 1, 0}, {}, corners[i] + 0.5f);
  }
}

bool IsCheckerboard(const PolygonOperation& polygon) {
  return polygon.TileAlternate > 0;
}

// With a TileAlternate of 1, the even tiles of a checkerboard are gaps, and with 2, the odd ones.
bool IsGapInCheckerboard(int x, int z, const PolygonOperation& polygon) {
  const bool isOddTile = (x + z) % 2 != 0, areEvenTilesGaps = polygon.TileAlternate % 2 != 0;
  return IsCheckerboard(polygon) && isOddTile != areEvenTilesGaps;
}

ClipperLib::Path ToClipperPath(const std::vector<Vec3>& outline) {
  ClipperLib::Path path;
  for (const Vec3& point : outline) {
    path.emplace_back(static_cast<ClipperLib::cInt>(point.x * kClipperStepsPerUnit),
                      static_cast<ClipperLib::cInt>(point.z * kClipperStepsPerUnit));
  }
  return path;
}

// Adds the part of the outline's area that lies on the tiles, without splitting it into single tiles.
void AddMergedTiles(const TileRange& tiles, const ClipperLib::Path& outline, float height, MeshData& mesh) {
  for (const auto& piece : ClipToTiles(outline, tiles)) AddPiece(mesh, piece, height);
}

void AddTilesOneByOne(const TileRange& tiles, const PolygonOperation& polygon,
                      const ClipperLib::Path& outline, float height, MeshData& mesh) {
  for (int x = tiles.firstTile.x; x <= tiles.lastTile.x; ++x) {
    for (int z = tiles.firstTile.y; z <= tiles.lastTile.y; ++z) {
      if (IsGapInCheckerboard(x, z, polygon)) continue;
      const glm::ivec2 tile(x, z);
      for (const auto& piece : ClipToTiles(outline, {tile, tile})) AddPiece(mesh, piece, height);
    }
  }
}

void AddUpwardTriangle(MeshData& mesh, const PolygonOperation& polygon, const Triangle& triangle) {
  const std::vector<Vec3>& points = polygon.Boundary;
  const Vec3 normal =
      ModelUtils::TriangleToNormal(points[triangle[1]], points[triangle[0]], points[triangle[2]]);
  AddTriangleIndices(mesh);
  for (const int i : triangle) {
    const auto customUv =
        i < std::ssize(polygon.CustomUvs) ? std::optional(polygon.CustomUvs[i]) : std::nullopt;
    mesh.AddVertex(points[i], normal, polygon.SmoothingY[i], customUv);
  }
}

}  // namespace

MeshData PolygonOperation::CreateMesh() const {
  if (SmoothingY.size() < Boundary.size())
    throw ModelError("a polygon's SmoothingY is shorter than its Boundary");
  MeshData mesh;
  for (const Triangle& triangle : TriangulateOutline(Boundary)) {
    const Vec3 a = Boundary[triangle[0]], b = Boundary[triangle[1]], c = Boundary[triangle[2]];
    const bool hasNoArea = a == b || b == c || c == a;
    if (!hasNoArea) AddUpwardTriangle(mesh, *this, triangle);
  }
  return mesh;
}

MeshData PolygonOperation::CreateTiledMesh() const {
  if (Boundary.empty()) throw ModelError("a tiled polygon has an empty Boundary");
  const TileRange tiles = FindTilesToBuild(*this);
  const ClipperLib::Path outline = ToClipperPath(Boundary);
  const float height = Boundary.front().y;
  MeshData mesh{.OwnSubmesh = true};
  // A single large area is drawn much faster than many tiles.
  const bool canMergeTiles = !IsCheckerboard(*this) && CustomUvs.empty();
  if (canMergeTiles)
    AddMergedTiles(tiles, outline, height, mesh);
  else
    AddTilesOneByOne(tiles, *this, outline, height, mesh);
  mesh.SetCustomUvs(CustomUvs);
  return mesh;
}

}  // namespace Vantorel::Modelling
