#pragma once

#include <string>

#include "engine/render/Mesh.h"
#include "museum/modelling/model/ModelRecords.h"

namespace Vantorel::Modelling {

// A model described by the operations that build it; as text it is a ".vtm" file. Safe on any thread.
//
//   VantorelModelFile model;
//   model.LoadFileData(text);
//   renderer.mesh = model.BuildMesh(0);
class VantorelModelFile {
 public:
  // Where three corners of the underpaint sprite lie in the texture.
  Vec2 UvBottomLeft{0, 0}, UvTopRight{1, 1}, UvTopLeft{0, 1};
  bool RoundVerts = true;  // to hundredths
  VtModelInfo ModelInfo;
  ModelOperations Operations;
  FIELDS(UvBottomLeft, UvTopRight, UvTopLeft, RoundVerts, ModelInfo, Operations)

  // What the text leaves out stays as it is. A model that reaches beyond 100 units loses its operations. A
  // text that can't be read throws Engine::JsonProblem and changes nothing.
  void LoadFileData(std::string data);
  bool Loaded() const { return loaded_; }
  std::string ToJson(bool prettyPrint) const;

  // For a model that stands turned by `rotationY` degrees. Faulty operations throw ModelError, and then the
  // mesh stays as it was.
  Engine::MeshRef BuildMesh(float rotationY) const;
  void BuildMeshOverride(Engine::Mesh& mesh, float rotationY) const;

 private:
  bool loaded_ = false;
};

}  // namespace Vantorel::Modelling
