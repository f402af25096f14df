#pragma once

#include "hidden-object/core/levels/Quest.h"
#include "services/reports/Parameters.h"

namespace HiddenObject::EventBlocks {

// The runs of parameters that FA's events are put together from, as things stand at the moment.
using Services::Parameter;
using Services::Parameters;

Parameter getLevelParam();
Parameter getLevelNumParam();
Parameter getLevelInfo();
Parameter getPlayMode();
Parameter getConfig();
Parameter getABLevelConfig();

// All six of them, and the same without the play mode.
Parameters getLevelParams();
Parameters getShortLevelParams();

// The balances and the boosters.
Parameters getCurrencyInfos();

// Empty when there is no such challenge or quest, or no record.
Parameters getChallengeParams();
Parameters getQuestParams(bool isRoomQuest);
// "coins_50", or "na" past the end.
std::string GetRewardData(const std::vector<TimeChallengeReward>& rewards, size_t index);

// What an event for the museum begins with.
Parameters getStandardAnalyticsParameters();

std::string BoolText(bool value);

}  // namespace HiddenObject::EventBlocks
