#pragma once

#include "hidden-object/core/levels/Quest.h"
#include "services/reports/Parameters.h"

namespace HiddenObject::EventBlocks {

// Parameters that many analytics events have in common. The functions return their current values.
using AnalyticsEventParameter = Services::Parameter;
using AnalyticsEventParameters = Services::Parameters;

AnalyticsEventParameter getLevelParam();
AnalyticsEventParameter getLevelNumParam();
AnalyticsEventParameter getLevelInfo();
AnalyticsEventParameter getPlayMode();
AnalyticsEventParameter getConfig();
AnalyticsEventParameter getABLevelConfig();

// getLevelParams returns all six parameters above, and getLevelParamsWithoutPlayMode the same without the
// play mode.
AnalyticsEventParameters getLevelParams();
AnalyticsEventParameters getLevelParamsWithoutPlayMode();

// Returns the player's balances and the number of each booster.
AnalyticsEventParameters getCurrencyInfos();

// Return an empty list if there is no current challenge or quest, or if the player's data have not been
// loaded.
AnalyticsEventParameters getChallengeParams();
AnalyticsEventParameters getQuestParams(bool isRoomQuest);
// Returns the type and quantity of a reward, such as "coins_50", or "na" if there is no reward with this
// index.
std::string GetRewardData(const std::vector<TimeChallengeReward>& rewards, size_t rewardIndex);

// Returns the player's balances, boosters and current level. Most analytics events that the hidden-object
// levels send to the museum part of the game begin with these parameters.
AnalyticsEventParameters getStandardAnalyticsParameters();

std::string BoolText(bool value);

}  // namespace HiddenObject::EventBlocks
