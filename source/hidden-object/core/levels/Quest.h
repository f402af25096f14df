#pragma once

#include <vector>

#include "game-bridge/Reward.h"
#include "game-bridge/RoomID.h"
#include "hidden-object/core/levels/LevelConfigVO.h"

namespace HiddenObject {

using Vantorel::RenovationGame::TimeChallengeReward;

// A fixed series of levels with rewards at its end.
struct Quest {
  std::string id, name;
  int version = 0;
  int idx = 0;  // its place in its list
  std::string description;
  std::vector<LevelConfigVO> scenes;
  std::vector<TimeChallengeReward> rewards;
  bool isRoomQuest = false;
  RoomID roomQuestID = RoomID::INVALID;  // the room of the museum that unlocks it
  FIELDS(id, name, version, idx, description, scenes, rewards, isRoomQuest, roomQuestID)
};

}  // namespace HiddenObject
