#pragma once

#include "museum/modelling/model/MeshData.h"

namespace Vantorel::Modelling {

// A line swept by a vector into a strip of quads: the face of a wall, the riser of a step.
struct LoftOperation {
  uint32_t Id = 0, Order = 0;  // for authoring tools
  bool Tiled = false;          // cut at every unit, with a texture that goes on from loft to loft
  std::vector<Vec3> Path;
  std::vector<SmoothingContribution> Smoothing;  // for each point
  Vec3 Offset{0};
  bool FlipFace = false;
  std::vector<Vec2> CustomUvs;  // for the first vertices, four to a quad
  int ForceSubmesh = -1;
  FIELDS(Id, Order, Tiled, Path, Smoothing, Offset, FlipFace, CustomUvs, ForceSubmesh)

  // At a `rotationY` of 0 each quad shows the side that the museum's camera sees. Other yaws shift that
  // choice in a way that suits straight walls at 90 degrees; build anything else unturned. With a reference,
  // the texture's height is that of the reference. Throws ModelError.
  MeshData BuildMesh(const LoftOperation* texturePeggingReference, float rotationY) const;
};

}  // namespace Vantorel::Modelling
