#pragma once

#include "story/StoryCompilerState.h"

// Reads the lines of the story that define rewards. Each of them ends with what the player gets, such as
// "coin=100 hint=1".
namespace ContentBuilder::Story {

// Reads a line such as "milestone 50 coin=100", the reward for completing 50 % of a day's tasks.
MilestoneDefinition ParseMilestone(ScriptLine line, int dayOfStory);

// Reads a line and adds its reward to the list. "daily 3 coin=75" is the reward for playing on three days in
// a row, and "return 7 coin=200" the one for coming back after a week.
void AddRewardForOpeningGame(ScriptLine rewardLine, std::vector<ReturnRewardDefinition>& dailyOrReturnRewards,
                             StoryCompilerState& state);

}  // namespace ContentBuilder::Story
