#pragma once

#include "hidden-object/core/state/LevelAttempt.h"
#include "hidden-object/economy/rewards/ChallengeOrQuestReward.h"
#include "hidden-object/level/rules/LevelScore.h"
#include "hidden-object/level/rules/PlayContext.h"

namespace HiddenObject {

// Key of a preference that is 1 if the player has earned double rewards and not used them yet.
inline constexpr char DoubleRewardSaved[] = "DOUBLE_REWARDS_SAVED";

// The result of an attempt at a level. The rewards are already credited and saved, so the result panel only
// displays them.
struct LevelOutcome {
  PlayContext playedLevel;
  LevelResult result;
  bool isLastLevel = false;
  std::optional<ChallengeOrQuestReward> endReward;  // set after the last level of a challenge or quest
  std::optional<UnlockFeatureType> unlockedFeature;
  RoomID questRoom = RoomID::INVALID;
  int wrongClicks = 0;
};

// Statistics of an attempt at a level, in addition to the values in the class LevelAttempt.
struct AttemptStatistics {
  int multiplierBonus = 0, wrongClicks = 0;
  float timeCompletionRatio = 0;
};

// Computes the result of the attempt that has just ended, credits the rewards, and moves on to the next level
// if this one is completed. All these changes are written together in one save.
LevelOutcome ScoreAndRewardLevel(const AttemptStatistics& statistics, LevelAttempt& attempt);

}  // namespace HiddenObject
