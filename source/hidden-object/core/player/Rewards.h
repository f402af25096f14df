#pragma once

#include <vector>

#include "game-bridge/Reward.h"
#include "hidden-object/core/state/PowerUpType.h"

namespace HiddenObject {

using Vantorel::RenovationGame::GetRewardKind;
using Vantorel::RenovationGame::Reward;
namespace RewardType = Vantorel::RenovationGame::RewardType;

// Gives the player something that was won or bought. Unknown types are ignored. New hours of unlimited energy
// are added to the hours that the player still has. In the same way, new levels without a time limit are
// added to the remaining ones. Afterwards, the caller has to save everything with Api::CommitSave(), and only
// then may it show an animation.
void Grant(const Reward& reward);
void applyRewards(const std::vector<Reward>& rewards);

// Returns a reward that consists of `count` boosters. The type must be one that the player can own.
Reward BoosterReward(PowerUpType boosterType, int count);

// Returns how much the player has of the reward's type. For unlimited energy, this is only the hours part of
// the remaining time, from 0 to 23, without the days. For furniture, the function returns the quantity of
// `reward`.
int OwnedAmountOf(const Reward& reward);

}  // namespace HiddenObject
