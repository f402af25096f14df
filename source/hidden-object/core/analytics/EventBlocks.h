#pragma once

#include "hidden-object/core/levels/Quest.h"
#include "services/reports/Parameters.h"

namespace HiddenObject::EventBlocks {

// Parameters that many analytics events have in common. The functions return their current values.
using EventParameter = Services::Parameter;
using EventParameters = Services::Parameters;

EventParameter getLevelParam();
EventParameter getLevelNumParam();
EventParameter getLevelInfo();
EventParameter getPlayMode();
EventParameter getConfig();
EventParameter getABLevelConfig();

// getLevelParams returns all six parameters above, and getShortLevelParams the same without the play mode.
EventParameters getLevelParams();
EventParameters getShortLevelParams();

// Returns the player's balances and the number of each booster.
EventParameters getCurrencyInfos();

// Return an empty list if there is no current challenge or quest, or if the player's data have not been
// loaded.
EventParameters getChallengeParams();
EventParameters getQuestParams(bool isRoomQuest);
// Returns the type and quantity of a reward, such as "coins_50", or "na" if there is no reward with this
// index.
std::string GetRewardData(const std::vector<TimeChallengeReward>& rewards, size_t rewardIndex);

// Returns the first parameters of most events that the hidden-object levels report to the museum.
EventParameters getStandardAnalyticsParameters();

std::string BoolText(bool value);

}  // namespace HiddenObject::EventBlocks
