/*
 * Builds the mesh of a loft in three steps: it finds the vertical range of the texture, turns the
 * path into a list of points, and adds one quad for each pair of neighbouring points. Each quad
 * gets its own four vertices and a flat normal, and is turned towards the camera or away from it.
 * Custom texture coordinates are applied last, in the order of the vertices, so they depend on how
 * the path was split and which quads were turned.
 */
#include "museum/modelling/model/LoftOperation.h"

#include <numbers>

namespace Vantorel::Modelling {
namespace {

constexpr float kLongestPlausibleSegment = 1000;

struct Point {
  Vec3 position;
  SmoothingContribution normalSmoothing;
};
struct TextureRange {
  float bottom = 0, top = 1;
};

// Returns the v coordinates of the loft's lower and upper edge, measured on the reference loft. If
// that one starts at y = 0 and is 2 high, a loft from y = 0.5 to 1.5 gets 0.25 to 0.75. Only the
// first point of each path counts. A reference without height would cause a division by zero, so
// the full range is used.
TextureRange TextureRangeOf(const LoftOperation& loft, const LoftOperation* reference) {
  if (!reference || reference == &loft) return {};
  if (loft.Path.empty() || reference->Path.empty()) throw ModelError("a pegged loft has an empty Path");
  const float referenceHeight = reference->Offset.y;
  if (referenceHeight == 0) return {};
  const float bottom = loft.Path.front().y - reference->Path.front().y, top = bottom + loft.Offset.y;
  return {bottom / referenceHeight, top / referenceHeight};
}

std::vector<Point> PathPoints(const LoftOperation& loft) {
  std::vector<Point> points;
  for (size_t i = 0; i < loft.Path.size(); ++i) points.push_back({loft.Path[i], loft.Smoothing[i]});
  return points;
}

// Splits a segment of a path into tiles that are at most 1 unit long, and adds the start and the end of each
// tile to the list. So each point between two tiles is added twice. The mesh then has a quad of zero width
// between these equal points. If LoftOperation::CustomUvs is used, it must include values for these quads,
// too.
void SplitSegmentIntoTextureTiles(const Point& start, const Point& end,
                                  std::vector<Point>& startAndEndOfEachTile) {
  constexpr float kTextureLength = 1;
  const float length = glm::distance(start.position, end.position);
  startAndEndOfEachTile.push_back(start);
  // A length of 2.5 gives splits at 1 and 2, so 6 points and 5 quads, two of them with zero width.
  // A length of 0 never enters the loop, which avoids dividing by it.
  for (float distance = kTextureLength; distance < length; distance += kTextureLength) {
    const Point endOfTile{start.position + (end.position - start.position) / length * distance,
                          start.normalSmoothing};
    const Point& startOfNextTile = endOfTile;
    startAndEndOfEachTile.push_back(endOfTile);
    startAndEndOfEachTile.push_back(startOfNextTile);
  }
  startAndEndOfEachTile.push_back(end);
}

std::vector<Point> SplitPathIntoTextureTiles(const LoftOperation& loft) {
  std::vector<Point> points;
  for (size_t i = 1; i < loft.Path.size(); ++i) {
    const Vec3 start = loft.Path[i - 1], end = loft.Path[i];
    const bool isPathDamaged = glm::distance(start, end) > kLongestPlausibleSegment;
    // Keeps the tiles of the segments before the damaged one and drops the rest of the path.
    if (isPathDamaged) break;
    SplitSegmentIntoTextureTiles({start, loft.Smoothing[i - 1]}, {end, loft.Smoothing[i]}, points);
  }
  return points;
}

// Returns whether the camera sees the back of a quad. This depends on the direction of the quad's lower edge.
bool IsBackVisible(Vec3 start, Vec3 end, float nodeYawDegrees) {
  constexpr float kLowestAngle = -0.75f, kFrontBegins = 0.25f, kHighestAngle = 1.75f;  // 1 is 180 degrees
  const float yaw = nodeYawDegrees > 180 ? nodeYawDegrees - 360 : nodeYawDegrees;
  // A path towards +x gives 1, and a yaw of 90 degrees makes it 1.5, so both count as front. The
  // allowed range is wider than a full turn: 1.5 must not be wrapped to -0.5, which would count as
  // back.
  float angle = yaw / 180 + std::atan2(start.z - end.z, start.x - end.x) / std::numbers::pi_v<float>;
  while (angle > kHighestAngle) angle -= 2;
  while (angle < kLowestAngle) angle += 2;
  return angle < kFrontBegins;
}

void AddQuad(MeshData& mesh, const LoftOperation& loft, const Point& start, const Point& end,
             TextureRange range, float nodeYawDegrees) {
  struct Corner {
    Vec3 position;
    SmoothingContribution normalSmoothing;
    float v;
  };
  std::array<Corner, 4> corners{{{start.position, start.normalSmoothing, range.bottom},
                                 {start.position + loft.Offset, start.normalSmoothing, range.top},
                                 {end.position + loft.Offset, end.normalSmoothing, range.top},
                                 {end.position, end.normalSmoothing, range.bottom}}};
  const bool isBackVisible = IsBackVisible(corners[1].position, corners[2].position, nodeYawDegrees);
  const bool mustTurnRound = isBackVisible != loft.FlipFace;
  // Swapping these two corners reverses both triangles, and also the normal, which is computed
  // from the corners afterwards.
  if (mustTurnRound) std::swap(corners[1], corners[3]);

  // The indices must be added before the vertices, because they start at the current number of
  // vertices.
  for (const int corner : {0, 1, 2, 2, 3, 0})
    mesh.Indices.push_back(static_cast<int>(mesh.Vertices.size()) + corner);
  const Vec3 normal =
      ModelUtils::TriangleToNormal(corners[0].position, corners[1].position, corners[2].position);
  for (const auto& [position, normalSmoothing, v] : corners) {
    const Vec2 uv{position.x - position.z + 0.5f, v};
    mesh.AddVertex(position, normal, normalSmoothing, loft.Tiled ? std::optional(uv) : std::nullopt);
  }
}

}  // namespace

MeshData LoftOperation::BuildMesh(const LoftOperation* loftThatSetsTextureHeight,
                                  float nodeYawDegrees) const {
  // PathPoints and SplitPathIntoTextureTiles read Smoothing with the indices of Path.
  if (Smoothing.size() < Path.size()) throw ModelError("a loft's Smoothing is shorter than its Path");
  const TextureRange range = TextureRangeOf(*this, loftThatSetsTextureHeight);
  const std::vector<Point> points = Tiled ? SplitPathIntoTextureTiles(*this) : PathPoints(*this);
  MeshData mesh;
  // A path with fewer than two points gives no quads.
  for (size_t i = 1; i < points.size(); ++i)
    AddQuad(mesh, *this, points[i - 1], points[i], range, nodeYawDegrees);
  mesh.SetCustomUvs(CustomUvs);
  return mesh;
}

}  // namespace Vantorel::Modelling
