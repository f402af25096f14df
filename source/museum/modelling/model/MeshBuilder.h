#pragma once

#include "engine/render/MeshShape.h"
#include "museum/modelling/model/ModelRecords.h"

namespace Vantorel::Modelling {

// Joins the operations of a model into one shape, in the order of these steps.
class MeshBuilder {
 public:
  // Throws ModelError.
  void AddAll(const ModelOperations& operations, float rotationY);
  void RoundVertices();
  // Gives the vertices without a texture coordinate that of the sprite's point in front of them, from the
  // coordinates of three of its corners. They keep (0, 0) when the sprite has no size.
  void Project(const UnderpaintSprite& sprite, const std::array<Vec2, 3>& cornerUvs);
  Engine::MeshShape Finish() &&;

 private:
  void ShareCorners();
  void Add(const MeshData& part, int forceSubmesh);

  MeshData all_;
  std::vector<std::vector<uint32_t>> submeshes_{std::vector<uint32_t>()};  // the first is always there
};

}  // namespace Vantorel::Modelling
