#pragma once

#include "hidden-object/core/state/PowerUpType.h"
#include "tools/level-admin/InputRow.h"

namespace Tools::DebugAdmin {

// A number of the game that a developer may set.
struct AdminValue {
  ROWType type;
  std::string label;
  std::function<int()> get;
  std::function<void(int)> set;
};

// In the order of their rows. The boosters are those behind PW1 to PW3.
std::vector<AdminValue> AdminValues(const std::vector<HiddenObject::PowerUpType>& boosters);

}  // namespace Tools::DebugAdmin
