/*
 * Calculates the daily rewards without any state of its own: each function gets the old state or
 * the dates and returns a result. DaysBetween supplies the kind of day count that
 * StreakAfterReturn and RewardForAbsence expect. The streak that StreakAfterReturn returns is then
 * the input of CanClaimReward.
 */
#include "museum/data/DailyStreak.h"

#include "museum/data/save/Ticks.h"

namespace Vantorel::Museum::DailyStreak {

int DaysBetween(int64_t earlier, int64_t later) {
  // Each time is divided before the subtraction, so this counts midnights: from 23:50 to 0:10 is 1
  // day.
  return static_cast<int>(later / Ticks::kPerDay - earlier / Ticks::kPerDay);
}

DailyRewardData StreakAfterReturn(int daysSinceLastVisit, const DailyRewardData& streakAtLastVisit,
                                  int maxStreak) {
  if (daysSinceLastVisit <= 0) return streakAtLastVisit;  // negative if the device's clock was set back
  DailyRewardData now = streakAtLastVisit;
  now.RewardsStreak = daysSinceLastVisit == 1 ? std::min(streakAtLastVisit.RewardsStreak + 1, maxStreak) : 0;
  const bool isLastRewardRepeated =
      streakAtLastVisit.ClaimedRewardStreak >= maxStreak && now.RewardsStreak >= maxStreak;
  // With a maximum of 7 and reward 7 claimed, this becomes 6, so CanClaimReward accepts day 7
  // again.
  if (isLastRewardRepeated) now.ClaimedRewardStreak = maxStreak - 1;
  now.ReturnRewardRecieved = false;
  return now;
}

bool CanClaimReward(int day, const DailyRewardData& currentStreak, int streakLengthAtLastVisit) {
  const bool isToday = day == currentStreak.RewardsStreak;
  if (isToday) return currentStreak.ClaimedRewardStreak != day;
  return currentStreak.ClaimedRewardStreak < day && streakLengthAtLastVisit >= day;
}

const ReturnRewardDefinition* RewardForAbsence(int daysSince,
                                               const std::vector<ReturnRewardDefinition>& rewards) {
  if (daysSince <= 1) return nullptr;
  const ReturnRewardDefinition* best = nullptr;
  for (const ReturnRewardDefinition& reward : rewards) {
    const bool isReached = reward.Day <= daysSince;
    if (isReached && (!best || reward.Day > best->Day)) best = &reward;
  }
  return best;
}

}  // namespace Vantorel::Museum::DailyStreak
