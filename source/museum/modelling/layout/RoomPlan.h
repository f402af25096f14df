#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Maths.h"

namespace Vantorel::Modelling {

// One side of a piece of wall, 1 unit long, on the edge between two cells of a room plan.
struct PlannedWall {
  std::string name;
  int roomId;
  Engine::Vec3 position;
  float yaw;
  bool isBackface;
  // Seen from above, the ends of a wall are cut at an angle where it meets another wall in a corner. `bottom`
  // describes this cut at the start of the wall, and `top` at its end. 1 means that the front of the wall
  // reaches further than its back there, and -1 means that the back reaches further. If a value is nullopt,
  // the wall's template determines the cut.
  std::optional<int> top, bottom;
};

// Returns the walls between the cells of a room plan, or nullopt if the plan can't be read. The plan is a
// table of room ids, separated by commas. An empty cell or 0 means that there is no room. In the world, z
// grows from the first column of the table to the last one, and x grows from the last line to the first one.
std::optional<std::vector<PlannedWall>> PlanWalls(std::string_view roomPlanCsv);

}  // namespace Vantorel::Modelling
