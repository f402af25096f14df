/*
 * Appends vertices to a mesh's parallel lists, replaces their texture coordinates and computes the
 * normals of triangles.
 */
#include "museum/modelling/model/MeshData.h"

namespace Vantorel::Modelling {

void MeshData::AddVertex(Vec3 position, Vec3 normal, SmoothingContribution smoothing,
                         std::optional<Vec2> uv) {
  Vertices.push_back(position);
  Normals.push_back(normal);
  Smoothing.push_back(smoothing);
  Uvs.push_back(uv.value_or(Vec2(0)));
  OverrideUvs.push_back(uv.has_value());
}

void MeshData::SetCustomUvs(const std::vector<Vec2>& uvs) {
  if (uvs.size() > Vertices.size()) throw ModelError("an operation has more CustomUvs than vertices");
  std::ranges::copy(uvs, Uvs.begin());
  std::fill_n(OverrideUvs.begin(), uvs.size(), true);
}

Vec3 ModelUtils::TriangleToNormal(Vec3 p0, Vec3 p1, Vec3 p2) {
  constexpr float kShortest = 0.00001f;
  const Vec3 normal = glm::cross(p0 - p1, p1 - p2);
  // The cross product's length is twice the triangle's area, so the check below also prevents a
  // division by zero if the points lie on one line.
  const float length = glm::length(normal);
  return length > kShortest ? normal / length : Vec3(0);
}

}  // namespace Vantorel::Modelling
