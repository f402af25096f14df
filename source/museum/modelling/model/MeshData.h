#pragma once

#include <optional>
#include <stdexcept>
#include <vector>

#include "engine/base/Fields.h"
#include "engine/base/Maths.h"

namespace Vantorel::Modelling {

using Engine::Vec2;
using Engine::Vec3;

// Thrown if a model can't be built. The message contains the reason.
struct ModelError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

// Weights for blending the normal of a vertex with the normals of other vertices at the same position.
struct SmoothingContribution {
  float Self = 0;          // how much the vertex uses the average normal instead of its own, from 0 to 1
  float Contribution = 0;  // the weight of the vertex's own normal in the average
  FIELDS(Self, Contribution)
};

// The vertices and triangles of one part of a model, created by a LoftOperation or a PolygonOperation.
// MeshBuilder also uses this struct for the vertices of the whole model. All lists except Indices have one
// entry for each vertex.
struct MeshData {
  std::vector<Vec3> Vertices;
  std::vector<int> Indices;  // three for each triangle
  std::vector<Vec3> Normals;
  std::vector<SmoothingContribution> Smoothing;
  std::vector<Vec2> Uvs;
  std::vector<bool> OverrideUvs;  // if false, MeshBuilder may compute the vertex's texture coordinate
  bool OwnSubmesh = false;

  void AddVertex(Vec3 position, Vec3 normal, SmoothingContribution smoothing, std::optional<Vec2> uv);
  // Sets the texture coordinates of the first vertices. Throws ModelError if there are more coordinates than
  // vertices.
  void SetCustomUvs(const std::vector<Vec2>& uvs);
};

namespace ModelUtils {

// Returns a vector of length 1, or (0, 0, 0) for a triangle without area.
Vec3 TriangleToNormal(Vec3 p0, Vec3 p1, Vec3 p2);

}  // namespace ModelUtils
}  // namespace Vantorel::Modelling
