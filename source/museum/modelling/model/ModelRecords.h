#pragma once

#include <string>

#include "museum/modelling/model/LoftOperation.h"
#include "museum/modelling/model/PolygonOperation.h"

namespace Vantorel::Modelling {

// The painted picture that is projected onto a model in the direction in which the camera looks. Size and
// Offset are in the model's units.
struct UnderpaintSprite {
  std::string Name;
  Vec2 Size{0}, Offset{0};
  FIELDS(Name, Size, Offset)
};

struct VtModelInfo {
  static constexpr const char* kUnderpaint = "underpaint";

  // If this is kUnderpaint, the model shows its painted picture, the UnderpaintSprite. The picture is
  // projected onto all vertices that have no texture coordinates of their own.
  std::string Type;
  std::string Name;  // the name of the mesh
  Vec3 Size{0};
  Modelling::UnderpaintSprite UnderpaintSprite;
  std::string RenderMode;
  FIELDS(Type, Name, Size, UnderpaintSprite, RenderMode)
};

struct ModelOperations {
  std::vector<LoftOperation> Lofts;  // built before the polygons
  std::vector<PolygonOperation> Polygons;
  // The height of the texture on lofts, which are strips of quads such as the face of a wall. If PegLoftUvs
  // is false, the texture is stretched to the height of each loft. If it is true, the texture is as high as
  // the loft with the index PeggedLoftUvsOperation, and a loft that is half as high shows only half of it.
  // Both settings have an effect only on lofts whose member Tiled is true.
  bool PegLoftUvs = false;
  int PeggedLoftUvsOperation = 0;
  FIELDS(Lofts, Polygons, PegLoftUvs, PeggedLoftUvsOperation)
};

}  // namespace Vantorel::Modelling
