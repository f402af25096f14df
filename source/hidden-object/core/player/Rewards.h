#pragma once

#include <vector>

#include "game-bridge/Reward.h"
#include "hidden-object/core/state/PowerUpType.h"

namespace HiddenObject {

using Vantorel::RenovationGame::KindOf;
using Vantorel::RenovationGame::Reward;
namespace RewardType = Vantorel::RenovationGame::RewardType;

// The one way to credit what was won or bought; a type that nobody knows is passed over. Unlimited energy and
// levels without a clock are added to what is left. The caller commits, with whatever else belongs to that
// step, and only then shows anything.
void Grant(const Reward& reward);
void applyRewards(const std::vector<Reward>& rewards);

// So many of a booster that can be owned.
Reward BoosterReward(PowerUpType type, int count);

// What the player has of that reward's type. Of unlimited energy, the hours without the days; of furniture,
// the reward itself.
Reward HoldingOf(const Reward& reward);

}  // namespace HiddenObject
