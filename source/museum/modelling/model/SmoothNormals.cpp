/*
 * Blends the normals of vertices that lie at nearly the same position. SmoothNormals puts all
 * vertices into a VertexGrid, looks up the group around each vertex that uses an average and
 * passes it to BlendNormals. The results go into a copy, so the mesh stays unchanged. The grid
 * only refers to the mesh's vertex list, which must outlive it.
 */
#include "museum/modelling/model/SmoothNormals.h"

namespace Vantorel::Modelling {
namespace {

constexpr float kMinWeight = 0.0001f;
constexpr float kSamePositionSquared = 0.0001f;

// Finds the vertices at a position without searching through all vertices.
class VertexGrid {
 public:
  explicit VertexGrid(const std::vector<Vec3>& vertices)
      : vertices_(vertices), firstInBucket_(vertices.size(), kNone), nextInBucket_(vertices.size()) {
    for (size_t i = 0; i < vertices.size(); ++i) AddToBucket(i);
  }

  void FindVerticesAt(Vec3 position, std::vector<size_t>& found) const {
    found.clear();
    const Cell first = CellOf(position - kReach), last = CellOf(position + kReach);
    for (int x = first.x; x <= last.x; ++x) {
      for (int y = first.y; y <= last.y; ++y) {
        for (int z = first.z; z <= last.z; ++z) FindInCell({x, y, z}, position, found);
      }
    }
  }

 private:
  using Cell = glm::ivec3;
  static constexpr size_t kNone = SIZE_MAX;
  // kReach is slightly more than 0.01, the largest distance of a match, so that rounding at a cell
  // border doesn't hide a vertex. The searched width of 0.022 is less than a cell, which keeps the
  // number of visited cells small. kLastCell keeps cell numbers within the range of int.
  static constexpr float kReach = 0.011f, kCellSize = 0.03f, kLastCell = 1e9f;

  static Cell CellOf(Vec3 position) {
    return glm::clamp(glm::floor(position / kCellSize), -kLastCell, kLastCell);
  }
  // Different cells may share a bucket, so FindInCell also compares the cells.
  size_t BucketOf(glm::uvec3 cell) const {
    // Unsigned arithmetic lets negative cells and large products wrap around. Without vertices,
    // SmoothNormals never gets here, so the divisor isn't 0.
    return (cell.x * 73856093u + cell.y * 19349663u + cell.z * 83492791u) % firstInBucket_.size();
  }

  // The vertices of a bucket are a linked list. The new one becomes its first.
  void AddToBucket(size_t vertex) {
    size_t& firstVertex = firstInBucket_[BucketOf(CellOf(vertices_[vertex]))];
    nextInBucket_[vertex] = firstVertex;
    firstVertex = vertex;
  }

  void FindInCell(Cell cell, Vec3 position, std::vector<size_t>& found) const {
    for (size_t i = firstInBucket_[BucketOf(cell)]; i != kNone; i = nextInBucket_[i]) {
      const Vec3 offset = vertices_[i] - position;
      // Without the comparison of cells, two searched cells that share a bucket would both add the
      // same vertex.
      if (glm::dot(offset, offset) <= kSamePositionSquared && CellOf(vertices_[i]) == cell)
        found.push_back(i);
    }
  }

  const std::vector<Vec3>& vertices_;
  std::vector<size_t> firstInBucket_, nextInBucket_;
};

bool KeepsOwnNormal(const MeshData& mesh, size_t vertex) {
  const float fractionOfAverage = mesh.Smoothing[vertex].Self;
  return fractionOfAverage < kMinWeight;
}

void BlendNormals(const MeshData& mesh, const std::vector<size_t>& verticesAtSamePosition,
                  std::vector<Vec3>& normals) {
  Vec3 weightedSum{0};
  float totalWeight = 0;
  for (const size_t vertex : verticesAtSamePosition) {
    const float weightInAverage = mesh.Smoothing[vertex].Contribution;
    // This reads the mesh's normals, not the blended ones. For example, (0, 1, 0) with weight 3
    // and (1, 0, 0) with weight 1 have the average (0.25, 0.75, 0).
    weightedSum += mesh.Normals[vertex] * weightInAverage;
    totalWeight += weightInAverage;
  }
  const bool hasAverage = totalWeight > kMinWeight;
  for (const size_t vertex : verticesAtSamePosition) {
    const float fractionOfAverage = std::clamp(mesh.Smoothing[vertex].Self, 0.f, 1.f);
    normals[vertex] = hasAverage
                          ? Engine::Mix(mesh.Normals[vertex], weightedSum / totalWeight, fractionOfAverage)
                          : mesh.Normals[vertex];
  }
}

}  // namespace

std::vector<Vec3> SmoothNormals(const MeshData& mesh) {
  std::vector<Vec3> normals = mesh.Normals;
  const VertexGrid grid(mesh.Vertices);
  std::vector<bool> isDone(normals.size());
  std::vector<size_t> verticesAtPosition;
  for (size_t i = 0; i < normals.size(); ++i) {
    // A vertex that keeps its own normal starts no search, but its weight still counts if a
    // neighbour starts one.
    if (isDone[i] || KeepsOwnNormal(mesh, i)) continue;
    grid.FindVerticesAt(mesh.Vertices[i], verticesAtPosition);
    BlendNormals(mesh, verticesAtPosition, normals);
    for (const size_t vertex : verticesAtPosition) isDone[vertex] = true;
  }
  return normals;
}

}  // namespace Vantorel::Modelling
