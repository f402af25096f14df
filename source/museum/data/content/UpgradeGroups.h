#pragma once

#include <vector>

#include "game-bridge/Ids.h"

namespace Vantorel::Museum {

// Marks the upgrade groups in the RenoDatabase. These are the object groups whose design the player can
// change: the given ones, and all for which a script offers a choice.
void FindUpgradeGroups(const std::vector<ObjectGroupId>& groupsFromSettings);

}  // namespace Vantorel::Museum
