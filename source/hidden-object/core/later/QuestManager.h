#pragma once

#include "engine/scene/Shared.h"
#include "hidden-object/core/levels/Quest.h"
#include "hidden-object/core/player/Api.h"

namespace HiddenObject {

// The quests, as levels see them. This one has none; one that has derives from it and is provided in its
// place.
class QuestManager {
 public:
  static QuestManager& Instance() { return Engine::Shared<QuestManager>(); }
  virtual ~QuestManager() = default;

  virtual bool AreAvailable() const { return false; }
  virtual const Quest* currentQuest() const { return nullptr; }
  virtual const Quest* currentRoomQuest() const { return nullptr; }
  virtual int GetNumScenes() { return -1; }
  virtual const LevelConfigVO* getCurrentLevelConfig(int /*currentLevelIDX*/, bool /*isRoomQuest*/) {
    return nullptr;
  }
  virtual std::vector<TimeChallengeReward> GetRewardsForCurrentQuest(bool /*isRoomQuest*/) const {
    return {};
  }

  // After a level was won; they save the record. True when that completed the quest.
  virtual bool IncreaseQuestLevel(UserDataVO&) { return true; }
  virtual bool IncreaseRoomQuestLevel(UserDataVO&) { return true; }

  virtual int GetRoomQuestFurnitureModelID(RoomID) const { return -1; }

  std::vector<RoomID> producedRoomIDs;  // the rooms that have a quest
  int CurrentFurnitureModelID = -1;     // of the reward being handed out
};

}  // namespace HiddenObject
