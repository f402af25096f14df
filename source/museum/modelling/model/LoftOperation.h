#pragma once

#include "museum/modelling/model/MeshData.h"

namespace Vantorel::Modelling {

// Moves a line along a vector and fills the area with a strip of quads, for example the face of a wall or the
// riser of a step.
struct LoftOperation {
  uint32_t Id = 0, Order = 0;  // for authoring tools
  // If true, the surface is split into tiles that are at most 1 unit long, and its texture continues on the
  // next loft.
  bool Tiled = false;
  std::vector<Vec3> Path;
  std::vector<SmoothingContribution> Smoothing;  // one for each point of the path
  Vec3 Offset{0};
  bool FlipFace = false;
  // Texture coordinates that replace the computed ones, four for each quad. If the list is too short for all
  // quads, the remaining quads keep their computed coordinates.
  std::vector<Vec2> CustomUvs;
  int ForceSubmesh = -1;
  FIELDS(Id, Order, Tiled, Path, Smoothing, Offset, FlipFace, CustomUvs, ForceSubmesh)

  // Builds the strip of quads. They face the museum's camera, which always looks in the same direction. If
  // FlipFace is true, they face away from it. Throws ModelError.
  // `nodeYawDegrees`: pass 90 if the model is a straight wall whose node is rotated by 90 degrees, and
  // otherwise 0.
  // `loftThatSetsTextureHeight`: if this is null, the texture is stretched to the height of the new strip. If
  // it is another loft of the model, the texture has the same height and vertical position as on that loft.
  // The parameter has no effect if Tiled is false.
  MeshData BuildMesh(const LoftOperation* loftThatSetsTextureHeight, float nodeYawDegrees) const;
};

}  // namespace Vantorel::Modelling
