#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Maths.h"

namespace Vantorel::Modelling {

// A piece of wall, 1 unit long, on the edge between two cells of a room plan.
struct PlannedWall {
  std::string name;
  int roomId;
  Engine::Vec3 position;
  float yaw;
  bool isBackface;
  // The mitres (slanted ends) at the wall's end (`top`) and at its start (`bottom`). The values and the names
  // are those of WallSettings::Top and Bottom. If one is nullopt, the value from the wall's template is used.
  std::optional<int> top, bottom;
};

// Returns the walls between the cells of a room plan, or nullopt if the plan can't be read. The plan is a
// table of room ids, separated by commas. An empty cell or 0 means that there is no room. In the world, z
// grows from the first column of the table to the last one, and x grows from the last line to the first one.
std::optional<std::vector<PlannedWall>> PlanWalls(std::string_view roomPlanCsv);

}  // namespace Vantorel::Modelling
