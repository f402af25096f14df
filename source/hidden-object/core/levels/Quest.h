#pragma once

#include "game-bridge/Quest.h"
#include "hidden-object/core/levels/LevelConfigVO.h"

namespace HiddenObject {

using Vantorel::RenovationGame::Quest;
using Vantorel::RenovationGame::TimeChallengeReward;

}  // namespace HiddenObject
