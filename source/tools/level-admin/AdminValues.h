#pragma once

#include "hidden-object/core/state/PowerUpType.h"
#include "tools/level-admin/InputRow.h"

namespace Tools::DebugAdmin {

// A number that a developer can change in the admin panel, such as the player's coins.
struct AdminValue {
  ROWType type;
  std::string label;
  std::function<int()> get;
  std::function<void(int)> set;
};

// Returns the values in the order of their rows in the panel. The three boosters belong to the rows BOOSTER1
// to BOOSTER3.
std::vector<AdminValue> ListValuesOfAdminPanel(const std::vector<HiddenObject::PowerUpType>& boostersInPanel);

}  // namespace Tools::DebugAdmin
