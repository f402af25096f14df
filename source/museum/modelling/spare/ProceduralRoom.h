#pragma once

#include "engine/scene/Component.h"
#include "museum/modelling/layout/RoomPlan.h"

namespace Vantorel::Modelling {

// For authors; the walls take their looks from their templates.
struct RoomWallSettings {
  int RoomId = 0;
  std::string FaceMaterial, TopMaterial;
  float WallHeight = 0;
  FIELDS(RoomId, FaceMaterial, TopMaterial, WallHeight)
};

// Puts up the walls of a plan (see RoomPlan.h) when it starts, as its children.
class ProceduralRoom : public Engine::Component {
 public:
  std::string Csv;  // the plan's path in the content folder
  // Paths of templates with a ProceduralWall on their root. The first is for rooms without one of their own.
  std::string WallTemplate;
  std::vector<std::string> WallTemplateByRoom;
  std::vector<RoomWallSettings> MaterialsByRoomId;
  FIELDS(Csv, WallTemplate, WallTemplateByRoom, MaterialsByRoomId)

 private:
  void OnStart() override;
  void PutUp(const PlannedWall& planned);
};

}  // namespace Vantorel::Modelling
