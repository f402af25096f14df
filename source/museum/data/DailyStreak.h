#pragma once

#include "museum/data/content/TaskRecords.h"
#include "museum/data/save/SaveFile.h"

// The calendar's rules for a player who comes back: what her streak becomes, and what she gets for it.
namespace Vantorel::Museum::DailyStreak {

// Calendar days from one local time to another, both in ticks.
int DaysBetween(int64_t earlier, int64_t later);

// The next day adds to the streak, and a longer absence ends it. Past its end, every new day brings the last
// reward again.
DailyRewardData After(int daysSince, const DailyRewardData& before, int maxDays);

// Whether that day of the streak pays now. The days of a broken streak that were never claimed still do.
bool Pays(int day, const DailyRewardData& now, int brokenStreak);

// The one for the longest absence that is over; none for less than two days.
const ReturnRewardDefinition* RewardForAbsence(int daysSince,
                                               const std::vector<ReturnRewardDefinition>& rewards);

}  // namespace Vantorel::Museum::DailyStreak
