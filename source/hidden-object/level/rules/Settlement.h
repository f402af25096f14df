#pragma once

#include "hidden-object/core/state/LevelTry.h"
#include "hidden-object/economy/rewards/SeriesReward.h"
#include "hidden-object/level/rules/LevelScore.h"
#include "hidden-object/level/rules/PlayContext.h"

namespace HiddenObject {

// A preference: 1 while double rewards have been earned and not yet used up.
inline constexpr char DoubleRewardSaved[] = "DOUBLE_REWARDS_SAVED";

// The end of a try that has been paid for and is on the disk. All that is left to do is to show it.
struct Settlement {
  PlayContext played;
  LevelResult result;
  bool isLastLevel = false;
  std::optional<SeriesReward> endReward;  // when this was the last scene of a challenge or quest
  std::optional<UnlockFeatureType> unlocked;
  RoomID questRoom = RoomID::INVALID;
  int wrongClicks = 0;
};

// How a try went, as far as its state doesn't tell.
struct Performance {
  int multiplierBonus = 0, wrongClicks = 0;
  float timeCompletionRatio = 0;
};

// Scores the try that has just ended, credits it, advances the level and commits all that in one step.
Settlement SettleLevel(const Performance& performance, LevelTry& game);

}  // namespace HiddenObject
