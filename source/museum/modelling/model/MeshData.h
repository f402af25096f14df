#pragma once

#include <optional>
#include <stdexcept>
#include <vector>

#include "engine/base/Fields.h"
#include "engine/base/Maths.h"

namespace Vantorel::Modelling {

using Engine::Vec2;
using Engine::Vec3;

// Says why a model can't be built.
struct ModelError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

// How a point's normal is blended with those of the others at its place.
struct SmoothingContribution {
  float Self = 0;          // how far its own is pulled towards their average, from 0 to 1
  float Contribution = 0;  // its weight in that average
  FIELDS(Self, Contribution)
};

// What one operation of a model comes to. All lists but the indices have an entry for each vertex.
struct MeshData {
  std::vector<Vec3> Vertices;
  std::vector<int> Indices;  // three for each triangle
  std::vector<Vec3> Normals;
  std::vector<SmoothingContribution> Smoothing;
  std::vector<Vec2> Uvs;
  std::vector<bool> OverrideUvs;  // where false, the builder computes the texture coordinate
  bool OwnSubmesh = false;

  void AddVertex(Vec3 position, Vec3 normal, SmoothingContribution smoothing, std::optional<Vec2> uv);
  // Gives them to the first vertices; throws ModelError when there are too many.
  void SetCustomUvs(const std::vector<Vec2>& uvs);
};

namespace ModelUtils {

// Of length 1, or 0 for a triangle without area.
Vec3 TriangleToNormal(Vec3 p0, Vec3 p1, Vec3 p2);

}  // namespace ModelUtils
}  // namespace Vantorel::Modelling
