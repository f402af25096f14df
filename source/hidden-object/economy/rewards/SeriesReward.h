#pragma once

#include "hidden-object/core/player/Rewards.h"

namespace HiddenObject {

// What the last level of a challenge or quest has paid.
struct SeriesReward {
  std::string name;
  bool isChallenge = false;
  std::vector<Reward> rewards;
  std::vector<Reward> holdings;  // what the player had of each before
};

}  // namespace HiddenObject
