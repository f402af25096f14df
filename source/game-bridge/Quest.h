#pragma once

#include <vector>

#include "game-bridge/CoreGame.h"
#include "game-bridge/LevelConfigVO.h"
#include "game-bridge/Reward.h"
#include "game-bridge/RoomID.h"
#include "game-bridge/UserDataVO.h"

namespace Vantorel::RenovationGame {

// A fixed series of levels with rewards at its end.
struct Quest {
  static constexpr size_t kShownRewards = 5;  // it has at least as many

  std::string id, name;
  int version = 0;
  int idx = 0;  // its place in its list
  std::string description;
  std::vector<LevelConfigVO> scenes;
  std::vector<TimeChallengeReward> rewards;
  bool isRoomQuest = false;
  RoomID roomQuestID = RoomID::INVALID;  // the room of the museum that unlocks it
  FIELDS(id, name, version, idx, description, scenes, rewards, isRoomQuest, roomQuestID)

  int NumScenes() const { return static_cast<int>(scenes.size()); }
  // The preference that holds its next level. It exists once the player has got as far as this quest.
  std::string ProgressKey() const;
  // The level that the player has got to in it.
  int NextLevel() const;
  // Lets the record name this quest as the current one of its list, and that level as the next.
  void MakeCurrent(UserDataVO& record, int level) const;
};

using UiQuest = Quest;

// One of the two lists of quests: where it is written, and where the player's way through it is kept.
struct QuestList {
  static const QuestList& Of(bool isRoomQuest);

  // Throws Engine::JsonProblem unless every quest in it can be played to its end.
  std::vector<Quest> Read() const;

  bool isRoomQuest;
  const char* file;
  const char* keyStem;
  bool UserDataVO::*isOn, UserDataVO::*finished;
  int UserDataVO::*idx, UserDataVO::*level, UserDataVO::*numScenes;
  std::string UserDataVO::* id;
};

}  // namespace Vantorel::RenovationGame
