#include "museum/data/DailyStreak.h"

#include <gmock/gmock.h>

#include "museum/data/save/Ticks.h"

namespace Vantorel::Museum {
namespace {

constexpr int kMaxDays = 5;

TEST(DailyStreak, ItFollowsTheCalendar) {
  const struct {
    int daysSince;
    DailyRewardData before;
    int streak, claimed;
    bool keepsReturnReward;
  } cases[]{{0, {3, 3, true}, 3, 3, true}, {1, {3, 3, true}, 4, 3, false}, {1, {5, 5}, 5, 4, false},
            {0, {5, 5}, 5, 5, false},      {-2, {2, 2}, 2, 2, false},      {1, {0, 4}, 1, 4, false},
            {3, {4, 4, true}, 0, 4, false}};
  for (const auto& day : cases) {
    SCOPED_TRACE(testing::Message() << day.daysSince << " days after day " << day.before.RewardsStreak);
    const DailyRewardData now = DailyStreak::StreakAfterReturn(day.daysSince, day.before, kMaxDays);
    EXPECT_EQ(now.RewardsStreak, day.streak);
    EXPECT_EQ(now.ClaimedRewardStreak, day.claimed);
    EXPECT_EQ(now.ReturnRewardRecieved, day.keepsReturnReward);
  }
  EXPECT_EQ(DailyStreak::DaysBetween(3 * Ticks::kPerDay - 1, 3 * Ticks::kPerDay), 1);
  EXPECT_EQ(DailyStreak::DaysBetween(3 * Ticks::kPerDay, 4 * Ticks::kPerDay - 1), 0);
}

TEST(DailyStreak, TheLongestAbsenceThatIsOverIsPaid) {
  const std::vector<ReturnRewardDefinition> rewards{{1, 7, 20}, {2, 2, 10}, {3, 30, 30}};
  for (const auto& [daysSince, group] : {std::pair{1, 0}, {2, 10}, {6, 10}, {7, 20}, {400, 30}}) {
    const ReturnRewardDefinition* reward = DailyStreak::RewardForAbsence(daysSince, rewards);
    EXPECT_EQ(reward ? reward->RewardGroupId : 0, group) << daysSince;
  }
}

}  // namespace
}  // namespace Vantorel::Museum
