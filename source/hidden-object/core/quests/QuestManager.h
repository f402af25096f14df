#pragma once

#include "engine/scene/Shared.h"
#include "hidden-object/core/levels/Quest.h"
#include "hidden-object/core/player/PlayerRecord.h"

namespace HiddenObject {

// The level quests and the room quests, and the player's way through them. The museum's tab chooses a quest
// by writing it into the player's record.
class QuestManager {
 public:
  static QuestManager& Instance() { return Engine::Shared<QuestManager>(); }
  // With the lists of the content; a broken one is reported and stays empty.
  QuestManager();
  QuestManager(std::vector<Quest> levelQuests, std::vector<Quest> roomQuests);

  // Brings the record and the preferences into line with the lists, once it is loaded.
  void onUserDataLoaded();

  // The one that the record names, of the list that is being played; none when it names none.
  const Quest* currentQuest() const;
  const Quest* currentRoomQuest() const;
  // -1 without a current quest.
  int GetNumScenes() const;
  const LevelConfigVO* getCurrentLevelConfig(int currentLevelIDX) const;
  std::vector<TimeChallengeReward> GetRewardsForCurrentQuest(bool isRoomQuest) const;

  // After a level was won, as part of a change of the record that the caller commits. True when that
  // completed the quest.
  bool IncreaseQuestLevel(UserDataVO& userDataVo) const { return Advance(userDataVo, false); }
  bool IncreaseRoomQuestLevel(UserDataVO& userDataVo) const { return Advance(userDataVo, true); }

  const Quest* GetRoomQuest(RoomID roomID) const;
  // -1 when that room's quest has no furniture to win.
  int GetRoomQuestFurnitureModelID(RoomID roomID) const;
  static bool IsRoomQuestUnlocked(const Quest& quest);
  static void SaveQuestProgress(const std::string& questID, int levelIDX, bool isRoomQuest);

  const std::vector<Quest> levelQuests_arr, roomQuests_arr;
  std::vector<RoomID> producedRoomIDs;  // the rooms that have a quest
  int CurrentFurnitureModelID = -1;     // of the reward being handed out
  bool initialised = false;

 private:
  const std::vector<Quest>& Quests(bool isRoomQuest) const {
    return isRoomQuest ? roomQuests_arr : levelQuests_arr;
  }
  const Quest* At(int idx, bool isRoomQuest) const;
  const Quest* Resolve(const UserDataVO& record, bool isRoomQuest) const;
  bool Advance(UserDataVO& record, bool isRoomQuest) const;
  void GoOnAfter(const Quest& completed, UserDataVO& record) const;
  void fixBackwardCompatibility(const UserDataVO& record) const;

  PlayerRecord& player_ = PlayerRecord::Instance();
};

}  // namespace HiddenObject
