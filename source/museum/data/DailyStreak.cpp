#include "museum/data/DailyStreak.h"

#include "museum/data/save/Ticks.h"

namespace Vantorel::Museum::DailyStreak {

int DaysBetween(int64_t earlier, int64_t later) {
  return static_cast<int>(later / Ticks::kPerDay - earlier / Ticks::kPerDay);
}

DailyRewardData After(int daysSince, const DailyRewardData& before, int maxDays) {
  if (daysSince <= 0) return before;  // negative if the device's clock was set back
  DailyRewardData now = before;
  now.RewardsStreak = daysSince == 1 ? std::min(before.RewardsStreak + 1, maxDays) : 0;
  if (std::min(before.ClaimedRewardStreak, now.RewardsStreak) >= maxDays)
    now.ClaimedRewardStreak = maxDays - 1;
  now.ReturnRewardRecieved = false;
  return now;
}

bool Pays(int day, const DailyRewardData& now, int brokenStreak) {
  if (day == now.RewardsStreak) return now.ClaimedRewardStreak != day;
  return now.ClaimedRewardStreak < day && brokenStreak >= day;
}

const ReturnRewardDefinition* RewardForAbsence(int daysSince,
                                               const std::vector<ReturnRewardDefinition>& rewards) {
  const ReturnRewardDefinition* best = nullptr;
  for (const ReturnRewardDefinition& reward : rewards) {
    if (daysSince > 1 && reward.Day <= daysSince && (!best || reward.Day > best->Day)) best = &reward;
  }
  return best;
}

}  // namespace Vantorel::Museum::DailyStreak
