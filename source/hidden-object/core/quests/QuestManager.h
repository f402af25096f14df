#pragma once

#include "engine/scene/Shared.h"
#include "hidden-object/core/levels/Quest.h"
#include "hidden-object/core/player/PlayerRecord.h"

namespace HiddenObject {

// The level quests and the room quests, and the player's progress in them. The player selects a quest in the
// museum, which writes the selected quest to the player's data.
class QuestManager {
 public:
  static QuestManager& Instance() { return Engine::Shared<QuestManager>(); }
  // Reads the quests from the game's content. If a list is invalid, this is reported, and the list stays
  // empty.
  QuestManager();
  QuestManager(std::vector<Quest> levelQuests, std::vector<Quest> roomQuests);

  // Call this after the player's data have been loaded. It copies the progress in the quests from the
  // player's data to the preferences on this device, if it is missing there. It also updates the player's
  // data if the current quests have changed in the game's content, for example if they have more levels now.
  void onUserDataLoaded();

  // Return the quest that is selected in the player's data, or null. `currentQuest` returns a room quest
  // while the player plays one, and otherwise a level quest.
  const Quest* currentQuest() const;
  const Quest* currentRoomQuest() const;
  // Returns the number of levels in the current quest, or -1 if there is none.
  int GetNumScenes() const;
  const LevelConfigVO* getCurrentLevelConfig(int currentLevelIDX) const;
  std::vector<TimeChallengeReward> GetRewardsForCurrentQuest(bool isRoomQuest) const;

  // Advance the quest by one level after a victory. Return true if the quest is completed. They must be
  // called inside PlayerRecord::Change, and the caller has to call Api::CommitSave() afterwards.
  bool IncreaseQuestLevel(UserDataVO& userDataVo) const { return AdvanceQuest(userDataVo, false); }
  bool IncreaseRoomQuestLevel(UserDataVO& userDataVo) const { return AdvanceQuest(userDataVo, true); }

  const Quest* GetRoomQuest(RoomID roomID) const;
  // Returns the id of the furniture that the player can win in the room's quest, or -1 if there is none.
  int GetRoomQuestFurnitureModelID(RoomID roomID) const;
  static bool IsRoomQuestUnlocked(const Quest& quest);
  static void SaveQuestProgress(const std::string& questID, int levelIDX, bool isRoomQuest);

  const std::vector<Quest> levelQuests_arr, roomQuests_arr;
  std::vector<RoomID> producedRoomIDs;  // the rooms that have a quest
  int CurrentFurnitureModelID = -1;     // the furniture that the player gets as a reward
  bool initialised = false;

 private:
  const std::vector<Quest>& Quests(bool isRoomQuest) const {
    return isRoomQuest ? roomQuests_arr : levelQuests_arr;
  }
  const Quest* QuestAt(int idx, bool isRoomQuest) const;
  const Quest* SelectedQuest(const UserDataVO& record, bool isRoomQuest) const;
  bool AdvanceQuest(UserDataVO& record, bool isRoomQuest) const;
  void SelectNextQuest(const Quest& completed, UserDataVO& playerData) const;
  void UpdateQuestsInPlayerData(UserDataVO& playerData) const;
  void CopyProgressToPreferencesIfMissing(const UserDataVO& record) const;
  void CopyProgressToPreferences(const UserDataVO& record, bool isRoomQuest) const;

  PlayerRecord& player_ = PlayerRecord::Instance();
};

}  // namespace HiddenObject
