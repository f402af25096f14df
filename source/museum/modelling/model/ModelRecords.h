#pragma once

#include <string>

#include "museum/modelling/model/LoftOperation.h"
#include "museum/modelling/model/PolygonOperation.h"

namespace Vantorel::Modelling {

// The picture that is projected onto a model along the camera's direction, in the model's units.
struct UnderpaintSprite {
  std::string Name;
  Vec2 Size{0}, Offset{0};
  FIELDS(Name, Size, Offset)
};

struct VtModelInfo {
  static constexpr const char* kUnderpaint = "underpaint";

  // Only an underpaint model computes the texture coordinates that its operations leave open.
  std::string Type;
  std::string Name;  // of the mesh
  Vec3 Size{0};
  Modelling::UnderpaintSprite UnderpaintSprite;
  std::string RenderMode;
  FIELDS(Type, Name, Size, UnderpaintSprite, RenderMode)
};

struct ModelOperations {
  std::vector<LoftOperation> Lofts;  // built first
  std::vector<PolygonOperation> Polygons;
  bool PegLoftUvs = false;  // the height of every loft's texture is that of one of them
  int PeggedLoftUvsOperation = 0;
  FIELDS(Lofts, Polygons, PegLoftUvs, PeggedLoftUvsOperation)
};

}  // namespace Vantorel::Modelling
