#pragma once

#include "museum/data/content/TaskRecords.h"
#include "museum/data/save/SaveFile.h"

// Rules of the daily rewards: how the player's streak (the number of successive days on which the game was
// played) changes, and which rewards can be claimed.
namespace Vantorel::Museum::DailyStreak {

// Returns the number of calendar days between two local times, which are given in ticks (see Ticks.h).
int DaysBetween(int64_t earlier, int64_t later);

// Returns the new state of the streak when the player comes back after `daysSinceLastVisit` days. After one
// day, the streak grows by one, up to `maxStreak`. After a longer absence it is 0. A streak of `maxStreak`
// doesn't grow further, but the player can claim the reward for day `maxStreak` again on each new day.
DailyRewardData StreakAfterReturn(int daysSinceLastVisit, const DailyRewardData& streakAtLastVisit,
                                  int maxStreak);

// Returns whether the player can claim the reward with the number `day`. It must be unclaimed, and the streak
// must have reached this number of days. A streak that has ended since the last visit also counts.
bool CanClaimReward(int day, const DailyRewardData& currentStreak, int streakLengthAtLastVisit);

// Returns the reward for a player who comes back after `daysSince` days. This is the one with the highest Day
// that has been reached. Returns null if there is none, or after less than two days.
const ReturnRewardDefinition* RewardForAbsence(int daysSince,
                                               const std::vector<ReturnRewardDefinition>& rewards);

}  // namespace Vantorel::Museum::DailyStreak
