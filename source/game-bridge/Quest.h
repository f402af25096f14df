#pragma once

#include <vector>

#include "game-bridge/CoreGame.h"
#include "game-bridge/LevelConfigVO.h"
#include "game-bridge/Reward.h"
#include "game-bridge/RoomID.h"
#include "game-bridge/UserDataVO.h"

namespace Vantorel::RenovationGame {

// A quest: a series of levels with rewards at the end.
struct Quest {
  static constexpr size_t kMinRewards = 5;  // every quest has at least this many rewards

  std::string id, name;
  int version = 0;
  int idx = 0;  // the position in the list of quests
  std::string description;
  std::vector<LevelConfigVO> scenes;
  std::vector<TimeChallengeReward> rewards;
  bool isRoomQuest = false;
  // The quest becomes available when this room of the museum is finished.
  RoomID roomQuestID = RoomID::INVALID;
  FIELDS(id, name, version, idx, description, scenes, rewards, isRoomQuest, roomQuestID)

  int NumScenes() const { return static_cast<int>(scenes.size()); }
  // Returns the key of the preference (a value that is stored on the device) with the next level of this
  // quest. The preference exists only after the player has reached the quest.
  std::string ProgressKey() const;
  // The next level that the player has to play in this quest.
  int NextLevel() const;
  // Stores this quest in the player's data as the current level quest or room quest, together with its next
  // level.
  void StoreAsCurrentQuest(UserDataVO& playerData, int nextLevelToPlay) const;
};

using UiQuest = Quest;

// One of the two lists of quests: level quests and room quests. It names the file that contains the quests,
// and the members of the player's data that store the progress.
struct QuestList {
  static const QuestList& RoomOrLevelQuests(bool isRoomQuest);

  // Reads the quests from the file. Throws Engine::JsonProblem if one of them is invalid, for example because
  // it has no levels.
  std::vector<Quest> Read() const;

  bool isRoomQuest;
  const char* file;
  const char* progressKeyPrefix;
  bool UserDataVO::*isOn, UserDataVO::*finished;
  int UserDataVO::*idx, UserDataVO::*level, UserDataVO::*numScenes;
  std::string UserDataVO::* id;
};

}  // namespace Vantorel::RenovationGame
