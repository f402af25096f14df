#pragma once

#include "engine/scene/Component.h"
#include "museum/modelling/layout/RoomPlan.h"

namespace Vantorel::Modelling {

// Used only by authoring tools. In the game, a wall has the height and the materials of its template.
struct RoomWallSettings {
  int RoomId = 0;
  std::string FaceMaterial, TopMaterial;
  float WallHeight = 0;
  FIELDS(RoomId, FaceMaterial, TopMaterial, WallHeight)
};

// When it starts, adds the walls of a room plan (see RoomPlan.h) as child nodes.
class ProceduralRoom : public Engine::Component {
 public:
  std::string Csv;  // path of the plan in the content folder
  // Paths of templates with a ProceduralWall on their root. WallTemplateByRoom has one entry for each room
  // id. WallTemplate is used for rooms whose entry is missing or empty.
  std::string WallTemplate;
  std::vector<std::string> WallTemplateByRoom;
  std::vector<RoomWallSettings> MaterialsByRoomId;
  FIELDS(Csv, WallTemplate, WallTemplateByRoom, MaterialsByRoomId)

 private:
  void OnStart() override;
  void AddWall(const PlannedWall& planned);
};

}  // namespace Vantorel::Modelling
