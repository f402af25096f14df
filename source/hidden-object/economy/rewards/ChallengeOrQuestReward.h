#pragma once

#include "hidden-object/core/player/Rewards.h"

namespace HiddenObject {

// The rewards for completing a challenge or a quest.
struct ChallengeOrQuestReward {
  std::string name;
  bool isChallenge = false;
  std::vector<Reward> rewards;
  std::vector<Reward> amountsBefore;  // how much of each reward's type the player had before
};

}  // namespace HiddenObject
