/*
 * Reads a room plan when the component starts and turns each planned wall into a copy of a
 * template. Without a usable plan or a default template, it reports an error and adds no walls.
 */
#include "museum/modelling/spare/ProceduralRoom.h"

#include "engine/files/Content.h"
#include "engine/scene/Template.h"
#include "museum/modelling/parts/ProceduralWall.h"

namespace Vantorel::Modelling {

void ProceduralRoom::OnStart() {
  const auto text = Engine::ReadContentText(Csv);
  const auto walls = text ? PlanWalls(*text) : std::nullopt;
  if (!walls)
    return Engine::ReportError("{}: the plan is missing, or not a table of room ids from 0 to 255", Csv);
  if (WallTemplate.empty()) return Engine::ReportError("{}: there is no WallTemplate", Self().Path());
  for (const PlannedWall& wall : *walls) AddWall(wall);
}

void ProceduralRoom::AddWall(const PlannedWall& planned) {
  // With three entries, room id 2 uses the last one, while id 3 gets an empty path and so falls
  // back to WallTemplate.
  const std::string roomTemplate =
      planned.roomId < std::ssize(WallTemplateByRoom) ? WallTemplateByRoom[planned.roomId] : "";
  auto& wall = Engine::Template::Load(roomTemplate.empty() ? WallTemplate : roomTemplate)
                   ->Copy<ProceduralWall>(Self());
  wall.Self().name = planned.name;
  wall.Self().SetWorldPosition(planned.position);
  wall.Self().SetWorldRotation(Engine::FromYaw(planned.yaw));
  // The plan can turn Backface on, but never off if the template has set it.
  wall.Backface |= planned.isBackface;
  wall.Top = planned.top.value_or(wall.Top);
  wall.Bottom = planned.bottom.value_or(wall.Bottom);
}

}  // namespace Vantorel::Modelling
