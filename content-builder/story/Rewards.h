#pragma once

#include "story/Draft.h"

// What the story gives away. Each of these lines ends with its gifts: coin=100 hint=1.
namespace ContentBuilder::Story {

// "milestone 50", for half of a day's tasks.
MilestoneDefinition ReadMilestone(Line line, int day);

// "daily 3" for the third day of a streak, or "return 7" for a week's absence.
void AddVisitReward(Line line, std::vector<ReturnRewardDefinition>& list, Draft& draft);

}  // namespace ContentBuilder::Story
