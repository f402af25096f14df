#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Maths.h"

namespace Vantorel::Modelling {

// One unit of wall on the edge of a room's cell. What has no value is left as its template has it.
struct PlannedWall {
  std::string name;
  int roomId;
  Engine::Vec3 position;
  float yaw;
  bool isBackface;
  std::optional<int> top, bottom;
};

// The walls between the cells of a plan, which holds room ids separated by commas; 0 or nothing is no room.
// Its last line lies at x = 0, and its columns run along z. None when the plan can't be read.
std::optional<std::vector<PlannedWall>> PlanWalls(std::string_view csv);

}  // namespace Vantorel::Modelling
