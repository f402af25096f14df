#pragma once

#include "hidden-object/core/levels/Quest.h"
#include "services/reports/Parameters.h"

namespace HiddenObject::EventBlocks {

// Parameters that many analytics events have in common. The functions return their current values.
using Services::Parameter;
using Services::Parameters;

Parameter getLevelParam();
Parameter getLevelNumParam();
Parameter getLevelInfo();
Parameter getPlayMode();
Parameter getConfig();
Parameter getABLevelConfig();

// getLevelParams returns all six parameters above, and getShortLevelParams the same without the play mode.
Parameters getLevelParams();
Parameters getShortLevelParams();

// Returns the player's balances and the number of each booster.
Parameters getCurrencyInfos();

// Return an empty list if there is no current challenge or quest, or if the player's data have not been
// loaded.
Parameters getChallengeParams();
Parameters getQuestParams(bool isRoomQuest);
// Returns the type and quantity of a reward, such as "coins_50", or "na" if the index is too high.
std::string GetRewardData(const std::vector<TimeChallengeReward>& rewards, size_t index);

// Returns the parameters with which FA begins most events that it sends to the museum.
Parameters getStandardAnalyticsParameters();

std::string BoolText(bool value);

}  // namespace HiddenObject::EventBlocks
