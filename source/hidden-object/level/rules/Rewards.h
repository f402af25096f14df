#pragma once

#include <vector>

#include "hidden-object/core/levels/Quest.h"

namespace HiddenObject {

// Credits the rewards of a challenge or quest, passing over kinds that it doesn't know. The caller commits
// them.
void applyRewards(const std::vector<TimeChallengeReward>& rewards);

}  // namespace HiddenObject
