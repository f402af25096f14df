#pragma once

#include "engine/render/MeshShape.h"
#include "museum/modelling/model/ModelRecords.h"

namespace Vantorel::Modelling {

// Builds the shape of a model from its surfaces, which are strips of quads (lofts) and polygons. Call the
// functions in the order of their declaration.
class MeshBuilder {
 public:
  // Throws ModelError.
  void AddGeometryFrom(const ModelOperations& operations, float nodeYawDegrees);
  void RoundVertexPositions();
  // Projects the model's painted picture onto all vertices that have no texture coordinates yet.
  // `uvsOfPictureCorners` are UvBottomLeft, UvTopRight and UvTopLeft of the model file. Does nothing if the
  // picture has no size.
  void ProjectPictureOntoMesh(Vec2 pictureSize, Vec2 pictureCentre,
                              const std::array<Vec2, 3>& uvsOfPictureCorners);
  Engine::MeshShape Finish() &&;

 private:
  void MergeEqualVertices();
  void Add(const MeshData& part, int forcedSubmeshIndex);

  MeshData mesh_;
  std::vector<std::vector<uint32_t>> submeshes_{std::vector<uint32_t>()};  // the first submesh always exists
};

}  // namespace Vantorel::Modelling
