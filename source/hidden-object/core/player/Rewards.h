#pragma once

#include <vector>

#include "game-bridge/Reward.h"
#include "hidden-object/core/state/PowerUpType.h"

namespace HiddenObject {

using Vantorel::RenovationGame::GetRewardKind;
using Vantorel::RenovationGame::Reward;
namespace RewardType = Vantorel::RenovationGame::RewardType;

// Gives the player something that was won or bought. Unknown types are ignored. Unlimited energy and levels
// without a time limit are added to what the player still has of them. Afterwards, the caller has to save
// everything with Api::CommitSave(), and only then may it show an animation.
void Grant(const Reward& reward);
void applyRewards(const std::vector<Reward>& rewards);

// Returns a reward that consists of `count` boosters. The type must be one that the player can own.
Reward BoosterReward(PowerUpType boosterType, int count);

// Returns how much the player has of the reward's type. For unlimited energy, this is the number of hours
// that remain after subtracting whole days. For furniture, the function returns the quantity of `reward`.
int OwnedAmountOf(const Reward& reward);

}  // namespace HiddenObject
