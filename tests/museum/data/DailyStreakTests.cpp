/*
 * Checks the rules for daily rewards, which work on plain values without a running game. A table
 * of earlier states and days since the last visit gives the expected streak, and a list of rewards
 * gives the one earned by an absence.
 */
#include "museum/data/DailyStreak.h"

#include <gmock/gmock.h>

#include "museum/data/save/Ticks.h"

namespace Vantorel::Museum {
namespace {

constexpr int kMaxDays = 5;

TEST(DailyStreak, TheStreakDependsOnTheDaysSinceTheLastVisit) {
  const struct {
    int daysSince;
    DailyRewardData before;
    int streak, claimedStreak;
    bool keepsReturnReward;
  } cases[]{
      {.daysSince = 0, .before = {3, 3, true}, .streak = 3, .claimedStreak = 3, .keepsReturnReward = true},
      {.daysSince = 1, .before = {3, 3, true}, .streak = 4, .claimedStreak = 3, .keepsReturnReward = false},
      {.daysSince = 1, .before = {5, 5}, .streak = 5, .claimedStreak = 4, .keepsReturnReward = false},
      {.daysSince = 0, .before = {5, 5}, .streak = 5, .claimedStreak = 5, .keepsReturnReward = false},
      {.daysSince = -2, .before = {2, 2}, .streak = 2, .claimedStreak = 2, .keepsReturnReward = false},
      {.daysSince = 1, .before = {0, 4}, .streak = 1, .claimedStreak = 4, .keepsReturnReward = false},
      {.daysSince = 3, .before = {4, 4, true}, .streak = 0, .claimedStreak = 4, .keepsReturnReward = false}};
  for (const auto& day : cases) {
    SCOPED_TRACE(testing::Message() << day.daysSince << " days after day " << day.before.RewardsStreak);
    const DailyRewardData now = DailyStreak::StreakAfterReturn(day.daysSince, day.before, kMaxDays);
    EXPECT_EQ(now.RewardsStreak, day.streak);
    EXPECT_EQ(now.ClaimedRewardStreak, day.claimedStreak);
    EXPECT_EQ(now.ReturnRewardRecieved, day.keepsReturnReward);
  }
  // Days are counted by calendar day, not by elapsed time: a single tick across midnight is one
  // day, and almost 24 hours within a day are none.
  EXPECT_EQ(DailyStreak::DaysBetween(3 * Ticks::kPerDay - 1, 3 * Ticks::kPerDay), 1);
  EXPECT_EQ(DailyStreak::DaysBetween(3 * Ticks::kPerDay, 4 * Ticks::kPerDay - 1), 0);
}

TEST(DailyStreak, AnAbsenceEarnsTheRewardForItsLength) {
  // The rewards are not sorted by length. The longest one reached counts, so 6 days still earn
  // group 10 and 7 days earn 20.
  const std::vector<ReturnRewardDefinition> rewards{{1, 7, 20}, {2, 2, 10}, {3, 30, 30}};
  for (const auto& [daysSince, group] : {std::pair{1, 0}, {2, 10}, {6, 10}, {7, 20}, {400, 30}}) {
    const ReturnRewardDefinition* reward = DailyStreak::RewardForAbsence(daysSince, rewards);
    // Zero stands for no reward, as after one day.
    EXPECT_EQ(reward ? reward->RewardGroupId : 0, group) << daysSince;
  }
}

}  // namespace
}  // namespace Vantorel::Museum
