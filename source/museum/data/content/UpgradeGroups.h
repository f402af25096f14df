#pragma once

#include <vector>

#include "game-bridge/Ids.h"

namespace Vantorel::Museum {

// Marks in the database the object groups whose look the player may change: these, and all for which a script
// offers a choice.
void FindUpgradeGroups(const std::vector<ObjectGroupId>& explicitGroups);

}  // namespace Vantorel::Museum
