/*
 * Creates basic shapes as plain lists of vertices and triangles, merges shapes and derives
 * tangents. The round shapes hand an outline to Engine::Turned, while the cube passes six turned
 * squares through Append. Append drops the tangents, so RecalculateTangents belongs after the last
 * Append. It reads a normal and a uv for each position, so these two lists must be filled by then.
 */
#include "engine/render/MeshShape.h"

#include <glm/gtc/matrix_inverse.hpp>
#include <numbers>

#include "engine/base/Rotation.h"
#include "engine/render/Lathe.h"

namespace Engine {
namespace {

// The Engine:: prefix is needed, because this overload hides the outer one and a plain call would
// not find it.
MeshShape Turned(const std::vector<OutlinePoint>& outline, int segments) {
  return Engine::Turned(outline.size(), segments, [&](size_t row, float) { return outline[row]; });
}

// Appends the values of new vertices, such as their colours, to the list with the values of the old ones.
// Either list can be empty, because not every shape has such values. The vertices without values then get
// `defaultValue`.
template <class T, class Transform>
void AppendVertexValues(std::vector<T>& list, size_t oldVertexCount, const std::vector<T>& added,
                        size_t addedVertexCount, const T& defaultValue, Transform transform) {
  // Does nothing if the list already has its values. An empty list first gets defaults for the old
  // vertices: 4 old ones without colours and 3 new ones with them give 4 defaults, then 3 colours.
  list.resize(oldVertexCount, defaultValue);
  for (size_t i = 0; i < addedVertexCount; ++i)
    list.push_back(transform(i < added.size() ? added[i] : defaultValue));
}

void AppendTriangles(std::vector<uint32_t>& indices, const std::vector<uint32_t>& added, size_t firstVertex,
                     bool isMirrored) {
  for (const uint32_t index : added) indices.push_back(static_cast<uint32_t>(firstVertex) + index);
  const auto addedBegin = indices.end() - std::ssize(added);
  // Reversing the whole added run also reverses each triple, because its length is a multiple of
  // three: 0 1 2 2 3 0 becomes 0 3 2 2 1 0.
  if (isMirrored) std::reverse(addedBegin, indices.end());
}

}  // namespace

MeshShape MeshShape::Square() {
  return {.positions = {{-0.5f, -0.5f, 0}, {-0.5f, 0.5f, 0}, {0.5f, 0.5f, 0}, {0.5f, -0.5f, 0}},
          .normals = std::vector(4, -kForward),
          .uvs = {{0, 0}, {0, 1}, {1, 1}, {1, 0}},
          .submeshes = {{0, 1, 2, 2, 3, 0}}};
}

MeshShape MeshShape::Shard() {
  MeshShape shard{
      .positions = {{-0.5f, -0.1f, 0}, {-0.2f, 0.42f, 0}, {0.28f, 0.5f, 0}, {0.5f, -0.05f, 0}, {0, -0.5f, 0}},
      .normals = std::vector(5, -kForward),
      .submeshes = {{0, 1, 2, 0, 2, 3, 0, 3, 4}}};
  for (const Vec3 corner : shard.positions) shard.uvs.push_back(Vec2(corner) + 0.5f);
  return shard;
}

MeshShape MeshShape::Cube() {
  MeshShape cube;
  for (const Vec3 side : {kRight, -kRight, kUp, -kUp, kForward, -kForward}) {
    cube.Append(Square(), MakeTransform(side / 2.f, LookAlong(-side)));
  }
  // Removes the rounding errors of the rotation.
  for (Vec3& corner : cube.positions) corner = glm::sign(corner) / 2.f;
  return cube;
}

MeshShape MeshShape::Ball(int segments) {
  const int rows = std::max(segments / 2, 2);
  std::vector<OutlinePoint> outline;
  for (int row = 0; row <= rows; ++row) {
    const float angle = std::numbers::pi_v<float> * static_cast<float>(row) / static_cast<float>(rows);
    // The last row gets radius 0 by hand, because the sine of a rounded pi isn't exactly 0 and the
    // pole would not close.
    const Vec2 normal(row < rows ? std::sin(angle) : 0, -std::cos(angle));
    outline.push_back({normal / 2.f, normal});
  }
  return Turned(outline, segments);
}

MeshShape MeshShape::Cylinder(int segments) {
  constexpr Vec2 down(0, -1), out(1, 0), up(0, 1), foot(0.5f, -0.5f), rim(0.5f, 0.5f);
  // The foot and rim points occur twice with different normals, so light changes abruptly at the
  // edges.
  return Turned({{down / 2.f, down}, {foot, down}, {foot, out}, {rim, out}, {rim, up}, {up / 2.f, up}},
                segments);
}

// Returns the direction in which u grows on the surface (x, y, z). The component w is 1, or -1 if the texture
// is mirrored there.
static Vec4 TangentAt(Vec3 normal, Vec3 uDirection, Vec3 vDirection) {
  const Vec3 tangent = DirectionOf(uDirection - normal * glm::dot(normal, uDirection));
  const bool isMirrored = glm::dot(glm::cross(tangent, normal), vDirection) < 0;
  return {tangent, isMirrored ? -1 : 1};
}

void MeshShape::RecalculateTangents() {
  std::vector<Vec3> uDirections(positions.size()), vDirections(positions.size());
  for (const auto& indices : submeshes) {
    for (size_t i = 0; i < indices.size(); i += 3) {
      const uint32_t a = indices[i], b = indices[i + 1], c = indices[i + 2];
      const Vec3 toB = positions[b] - positions[a], toC = positions[c] - positions[a];
      const Vec2 uvToB = uvs[b] - uvs[a], uvToC = uvs[c] - uvs[a];
      const float area = uvToB.x * uvToC.y - uvToB.y * uvToC.x;
      // Such a triangle has no extent in the texture, and dividing by its area would spoil the
      // sums of its corners.
      if (area == 0) continue;
      for (const uint32_t corner : {a, b, c}) {
        // Solves toB = u * uvToB.x + v * uvToB.y, and the same for toC. For the first triangle of
        // Square the area is -1, which gives u = (1, 0, 0) and v = (0, 1, 0).
        uDirections[corner] += (toB * uvToC.y - toC * uvToB.y) / area;
        vDirections[corner] += (toC * uvToB.x - toB * uvToC.x) / area;
      }
    }
  }
  tangents.clear();
  for (size_t i = 0; i < positions.size(); ++i)
    tangents.push_back(TangentAt(DirectionOf(normals[i]), uDirections[i], vDirections[i]));
}

void MeshShape::Append(const MeshShape& other, const Mat4& transform, const Color& color) {
  const size_t oldVertexCount = positions.size(), addedVertexCount = other.positions.size();
  const auto append = [&](auto& list, const auto& added, const auto& defaultValue, auto transformValue) {
    AppendVertexValues(list, oldVertexCount, added, addedVertexCount, defaultValue, transformValue);
  };
  // Keeps normals perpendicular to the surface under uneven scaling. With x scaled by 2, the
  // normal direction (1, 1, 0) becomes (0.5, 1, 0).
  const glm::mat3 normalTransform = glm::inverseTranspose(glm::mat3(transform));
  append(positions, other.positions, Vec3(0), [&](Vec3 value) { return TransformPoint(transform, value); });
  append(normals, other.normals, kUp, [&](Vec3 value) { return DirectionOf(normalTransform * value); });
  append(uvs, other.uvs, Vec2(0), std::identity());
  // Add colours only if necessary, because drawing is faster without them.
  const bool needsColors = !colors.empty() || !other.colors.empty() || color != Color();
  if (needsColors) append(colors, other.colors, Color(), [&](const Color& own) { return own * color; });

  // If kept, these would no longer have an entry for each position.
  secondUvs.clear();
  tangents.clear();

  // A mirroring transform makes clockwise corners run anticlockwise, so without the reversal the
  // triangles would be visible from the wrong side.
  const bool isMirrored = glm::determinant(transform) < 0;
  submeshes.resize(std::max(submeshes.size(), other.submeshes.size()));
  for (size_t i = 0; i < other.submeshes.size(); ++i)
    AppendTriangles(submeshes[i], other.submeshes[i], oldVertexCount, isMirrored);
}

bool MeshShape::IsValid() const {
  const auto fits = [this](const auto& list) { return list.empty() || list.size() == positions.size(); };
  const auto isWhole = [this](const std::vector<uint32_t>& indices) {
    // The test for an empty list comes first, because std::ranges::max needs at least one element.
    return indices.size() % 3 == 0 && (indices.empty() || std::ranges::max(indices) < positions.size());
  };
  return fits(normals) && fits(uvs) && fits(secondUvs) && fits(tangents) && fits(colors) &&
         std::ranges::all_of(submeshes, isWhole);
}

}  // namespace Engine
