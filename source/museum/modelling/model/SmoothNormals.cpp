#include "museum/modelling/model/SmoothNormals.h"

namespace Vantorel::Modelling {
namespace {

constexpr float kNegligible = 0.0001f;
constexpr float kSamePlaceSquared = 0.0001f;

// Finds the vertices at a position without searching through all vertices.
class VertexGrid {
 public:
  explicit VertexGrid(const std::vector<Vec3>& vertices)
      : vertices_(vertices), firstInBucket_(vertices.size(), kNone), next_(vertices.size()) {
    for (size_t i = 0; i < vertices.size(); ++i)
      next_[i] = std::exchange(firstInBucket_[BucketOf(CellOf(vertices[i]))], i);
  }

  void FindAt(Vec3 place, std::vector<size_t>& found) const {
    found.clear();
    const Cell least = CellOf(place - kReach), most = CellOf(place + kReach);
    for (int x = least.x; x <= most.x; ++x) {
      for (int y = least.y; y <= most.y; ++y) {
        for (int z = least.z; z <= most.z; ++z) FindInCell({x, y, z}, place, found);
      }
    }
  }

 private:
  using Cell = glm::ivec3;
  static constexpr size_t kNone = SIZE_MAX;
  static constexpr float kReach = 0.011f, kCellSize = 0.03f, kLastCell = 1e9f;

  static Cell CellOf(Vec3 place) { return glm::clamp(glm::floor(place / kCellSize), -kLastCell, kLastCell); }
  size_t BucketOf(glm::uvec3 cell) const {
    return (cell.x * 73856093u + cell.y * 19349663u + cell.z * 83492791u) % firstInBucket_.size();
  }

  void FindInCell(Cell cell, Vec3 place, std::vector<size_t>& found) const {
    for (size_t i = firstInBucket_[BucketOf(cell)]; i != kNone; i = next_[i]) {
      const Vec3 away = vertices_[i] - place;
      if (glm::dot(away, away) <= kSamePlaceSquared && CellOf(vertices_[i]) == cell) found.push_back(i);
    }
  }

  const std::vector<Vec3>& vertices_;
  std::vector<size_t> firstInBucket_, next_;
};

void Blend(const MeshData& mesh, const std::vector<size_t>& group, std::vector<Vec3>& normals) {
  Vec3 sum{0};
  float total = 0;
  for (const size_t i : group) {
    sum += mesh.Normals[i] * mesh.Smoothing[i].Contribution;
    total += mesh.Smoothing[i].Contribution;
  }
  for (const size_t i : group) {
    const float pull = std::clamp(mesh.Smoothing[i].Self, 0.f, 1.f);
    normals[i] = total > kNegligible ? Engine::Mix(mesh.Normals[i], sum / total, pull) : mesh.Normals[i];
  }
}

}  // namespace

std::vector<Vec3> SmoothNormals(const MeshData& mesh) {
  std::vector<Vec3> normals = mesh.Normals;
  const VertexGrid grid(mesh.Vertices);
  std::vector<bool> isDone(normals.size());
  std::vector<size_t> group;
  for (size_t i = 0; i < normals.size(); ++i) {
    if (isDone[i] || mesh.Smoothing[i].Self < kNegligible) continue;
    grid.FindAt(mesh.Vertices[i], group);
    Blend(mesh, group, normals);
    for (const size_t member : group) isDone[member] = true;
  }
  return normals;
}

}  // namespace Vantorel::Modelling
