#pragma once

#include <string>

#include "engine/render/Mesh.h"
#include "museum/modelling/model/ModelRecords.h"

namespace Vantorel::Modelling {

// A model that is described by the operations that build its mesh. Its text is stored in files with the
// extension ".vtm". Can be used on any thread.
//
//   VantorelModelFile model;
//   model.LoadFileData(text);
//   renderer.mesh = model.BuildMesh(0);
class VantorelModelFile {
 public:
  // Texture coordinates of three corners of the underpaint sprite, the painted picture that is projected onto
  // the model.
  Vec2 UvBottomLeft{0, 0}, UvTopRight{1, 1}, UvTopLeft{0, 1};
  bool RoundVerts = true;  // rounds positions to 0.01
  VtModelInfo ModelInfo;
  ModelOperations Operations;
  FIELDS(UvBottomLeft, UvTopRight, UvTopLeft, RoundVerts, ModelInfo, Operations)

  // Reads the text of a model file. Members that are missing in the text keep their values. If the text can't
  // be read, the function throws Engine::JsonProblem and changes nothing. If `Operations` contains a point
  // that is more than 100 units away from the model's origin, all lofts and polygons are removed.
  void LoadFileData(std::string data);
  bool Loaded() const { return loaded_; }
  std::string ToJson(bool prettyPrint) const;

  // These functions build the mesh. For `nodeYawDegrees`, pass 90 if the model is a straight wall whose node
  // is rotated by 90 degrees, and otherwise 0. If the model is invalid, the functions throw ModelError, and
  // `meshToReplace` stays unchanged.
  Engine::MeshRef BuildMesh(float nodeYawDegrees) const;
  void BuildMeshOverride(Engine::Mesh& meshToReplace, float nodeYawDegrees) const;

 private:
  bool loaded_ = false;
};

}  // namespace Vantorel::Modelling
