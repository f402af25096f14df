/*
 * Manages the progress in two lists of quests, one for levels and one for rooms, with shared
 * functions in which `isRoomQuest` selects the list and the matching members of the player's data.
 * The player's data hold the selected quest and its level, while the preferences hold a level for
 * individual quests. After the data are loaded, onUserDataLoaded brings both stores up to date.
 * From then on, AdvanceQuest moves both forward by a level and selects the next quest when one is
 * completed.
 */
#include "hidden-object/core/quests/QuestManager.h"

#include "engine/files/Preferences.h"
#include "game-bridge/RenovationGameApi.h"

namespace HiddenObject {

using namespace Engine;
using namespace Vantorel::RenovationGame;

namespace {

// Values for the parameter `isRoomQuest`.
constexpr bool kLevelQuest = false, kRoomQuest = true;

// If the quests can't be parsed, this list stays empty and lookups in it return null. The other
// list is read by a separate call and is not affected.
std::vector<Quest> ReadQuests(bool isRoomQuest) {
  try {
    return QuestList::RoomOrLevelQuests(isRoomQuest).Read();
  } catch (const JsonProblem& problem) {
    ReportError("Quest manager | init | could not parse quest: {}", problem.what());
    return {};
  }
}

// The saved state of the current level quest or room quest.
struct SavedQuest {
  // This is a reference into the player's data, so a SavedQuest must not outlive them. The index
  // and the level are copies and keep their values when the data change later.
  const std::string& id;
  int index, level;

  // The first quest at its first level looks the same as a new player's data, so it doesn't count
  // as progress.
  bool HasProgress() const { return index != 0 || level != 0; }
};

SavedQuest ReadSavedQuest(const UserDataVO& playerData, bool isRoomQuest) {
  const QuestList& members = QuestList::RoomOrLevelQuests(isRoomQuest);
  return {playerData.*members.id, playerData.*members.idx, playerData.*members.level};
}

void StopPlayingQuest(UserDataVO& playerData, bool isRoomQuest) {
  playerData.*QuestList::RoomOrLevelQuests(isRoomQuest).isOn = false;
}

void FinishLastQuest(UserDataVO& playerData, bool isRoomQuest) {
  playerData.*QuestList::RoomOrLevelQuests(isRoomQuest).finished = true;
  StopPlayingQuest(playerData, isRoomQuest);
}

}  // namespace

QuestManager::QuestManager() : QuestManager(ReadQuests(kLevelQuest), ReadQuests(kRoomQuest)) {}

QuestManager::QuestManager(std::vector<Quest> levelQuests, std::vector<Quest> roomQuests)
    : levelQuests_arr(std::move(levelQuests)), roomQuests_arr(std::move(roomQuests)) {
  ReportInformation("Quest manager | init");
  for (const Quest& quest : roomQuests_arr) producedRoomIDs.push_back(quest.roomQuestID);
}

void QuestManager::onUserDataLoaded() {
  if (initialised) return;
  ReportInformation("Quest manager | onUserDataLoaded");
  // The early returns leave `initialised` false, so a later call can try again once the data or
  // the quests are available.
  if (!player_.IsLoaded()) return ReportInformation("Quest manager | user data is null");
  CopyProgressToPreferencesIfMissing(player_.Get());
  if (!currentQuest()) return ReportInformation("Quest manager | current quest is null");
  // Both kinds of quests are updated within one change, so the record is saved at most once, and
  // not at all if nothing differs.
  player_.Change([this](UserDataVO& playerData) { UpdateQuestsInPlayerData(playerData); });
  initialised = true;
}

// The player's data contain a copy of the current quests. This function updates the copy, because the quests
// can have changed since the data were saved, for example their number of levels.
void QuestManager::UpdateQuestsInPlayerData(UserDataVO& playerData) const {
  for (const bool isRoomQuest : {kLevelQuest, kRoomQuest}) {
    const SavedQuest saved = ReadSavedQuest(playerData, isRoomQuest);
    const Quest* quest = QuestAt(saved.index, isRoomQuest);
    if (quest) quest->StoreAsCurrentQuest(playerData, saved.level);
  }
}

// Copies the progress of the quests from the player's data to the preferences, if the preferences contain
// none. This happens with older saves and with saves from another device.
void QuestManager::CopyProgressToPreferencesIfMissing(const UserDataVO& record) const {
  const bool hasProgressInLevelQuests = ReadSavedQuest(record, kLevelQuest).HasProgress();
  const bool hasProgressInRoomQuests = ReadSavedQuest(record, kRoomQuest).HasProgress();
  if (!hasProgressInLevelQuests && !hasProgressInRoomQuests) return;
  const auto isProgressInPreferences = [](const std::vector<Quest>& quests) {
    // Copying starts with the first quest of a list, so the key of that quest shows whether the
    // list has been recorded.
    return !quests.empty() && Preferences::Has(quests.front().ProgressKey());
  };
  // A key from either list is enough to leave both untouched, so existing progress is not
  // overwritten by the record.
  if (isProgressInPreferences(levelQuests_arr) || isProgressInPreferences(roomQuests_arr)) {
    return ReportInformation(
        "Quest manager | fixBackwardCompatibility | quests have already been recorded in player prefs");
  }
  if (hasProgressInLevelQuests) CopyProgressToPreferences(record, kLevelQuest);
  if (hasProgressInRoomQuests) CopyProgressToPreferences(record, kRoomQuest);
}

void QuestManager::CopyProgressToPreferences(const UserDataVO& record, bool isRoomQuest) const {
  constexpr int kLevelForReplayOfCompletedQuest = 0;
  const SavedQuest current = ReadSavedQuest(record, isRoomQuest);
  for (const Quest& quest : Quests(isRoomQuest)) {
    // Relies on quests in ascending order of idx. If the current quest has index 2 and level 3,
    // quests 0 and 1 get level 0, quest 2 gets level 3, and the loop ends at quest 3.
    if (quest.idx > current.index) break;
    const bool isCompleted = quest.idx < current.index;
    const int nextLevel = isCompleted ? kLevelForReplayOfCompletedQuest : current.level;
    SaveQuestProgress(quest.id, nextLevel, isRoomQuest);
  }
}

const Quest* QuestManager::QuestAt(int idx, bool isRoomQuest) const {
  const std::vector<Quest>& quests = Quests(isRoomQuest);
  // Treats `idx` as the position in the list, so the idx of a quest has to match its position. The
  // pointer refers to an element of the list and stays valid only while the list is not modified.
  return idx >= 0 && idx < std::ssize(quests) ? &quests[idx] : nullptr;
}

const Quest* QuestManager::SelectedQuest(const UserDataVO& record, bool isRoomQuest) const {
  const SavedQuest selected = ReadSavedQuest(record, isRoomQuest);
  const std::vector<Quest>& quests = Quests(isRoomQuest);
  // The id comes first, so a quest is still found if its position has changed. The index is the
  // fallback: an unknown id with index 0 selects the first quest.
  const auto selectedById = std::ranges::find(quests, selected.id, &Quest::id);
  if (selectedById != quests.end()) return &*selectedById;

  const char* kind = isRoomQuest ? "room quest" : "quest";
  ReportInformation("Quest manager | user data has no {0} id or {0} id is not contained in {0}s dictionary",
                    kind);
  const Quest* selectedByIndex = QuestAt(selected.index, isRoomQuest);
  if (!selectedByIndex) ReportInformation("Quest manager | user data has invalid {} idx", kind);
  return selectedByIndex;
}

const Quest* QuestManager::currentQuest() const {
  // While rq_IsOn is false, this selects the level quest, even if no quest is being played.
  return SelectedQuest(player_.Get(), player_.Get().rq_IsOn);
}

const Quest* QuestManager::currentRoomQuest() const {
  return SelectedQuest(player_.Get(), kRoomQuest);
}

int QuestManager::GetNumScenes() const {
  if (const Quest* quest = currentQuest()) return quest->NumScenes();
  ReportInformation("Quest manager | current quest is null");
  return -1;
}

const LevelConfigVO* QuestManager::getCurrentLevelConfig(int currentLevelIDX) const {
  const Quest* quest = currentQuest();
  // The null check has to come first. If NumScenes() is 5, the indexes 0 to 4 are accepted, while
  // 5 and negative ones give null.
  const bool exists = quest && currentLevelIDX >= 0 && currentLevelIDX < quest->NumScenes();
  return exists ? &quest->scenes[currentLevelIDX] : nullptr;
}

std::vector<TimeChallengeReward> QuestManager::GetRewardsForCurrentQuest(bool isRoomQuest) const {
  const Quest* quest = SelectedQuest(player_.Get(), isRoomQuest);
  return quest ? quest->rewards : std::vector<TimeChallengeReward>();
}

// Changes the preferences, but doesn't write them to the disk. The caller writes them together with the
// rewards.
bool QuestManager::AdvanceQuest(UserDataVO& record, bool isRoomQuest) const {
  const Quest* quest = SelectedQuest(record, isRoomQuest);
  // The result is the same as for a completed quest, but neither the record nor the preferences
  // are changed.
  if (!quest) return true;
  const int next = ReadSavedQuest(record, isRoomQuest).level + 1;
  // With 5 scenes, a saved level of 3 leads to 4 and the quest goes on. A saved level of 4 leads
  // to 5, so the quest is completed and its level returns to 0 for a replay.
  const bool completed = next >= quest->NumScenes();
  quest->StoreAsCurrentQuest(record, completed ? 0 : next);
  Preferences::SetInt(quest->ProgressKey(), completed ? 0 : next);
  // Has to come after StoreAsCurrentQuest above. In the reverse order, the completed quest would
  // replace the newly selected one.
  if (completed) SelectNextQuest(*quest, record);
  return completed;
}

void QuestManager::SelectNextQuest(const Quest& completed, UserDataVO& playerData) const {
  const Quest* next = QuestAt(completed.idx + 1, completed.isRoomQuest);
  // After the last quest, no other one is selected. The record is marked as finished and the quest
  // is no longer active.
  if (!next) return FinishLastQuest(playerData, completed.isRoomQuest);
  // If the player has repeated an old quest, the next one can already have progress.
  const int levelToContinueWith = next->NextLevel();
  // Set the progress even if the quest's room is still locked. Without it, the quest tab would never offer
  // the quest.
  Preferences::SetInt(next->ProgressKey(), levelToContinueWith);
  if (next->isRoomQuest && !IsRoomQuestUnlocked(*next)) {
    // The next quest is not stored in the record here, so the completed one stays selected but is
    // switched off.
    StopPlayingQuest(playerData, next->isRoomQuest);
  } else {
    next->StoreAsCurrentQuest(playerData, levelToContinueWith);
  }
}

const Quest* QuestManager::GetRoomQuest(RoomID roomID) const {
  if (roomQuests_arr.empty()) ReportError("Room quests array is empty");
  const auto quest = std::ranges::find(roomQuests_arr, roomID, &Quest::roomQuestID);
  // A room without a quest gives null without an error message. Just an empty list is reported.
  return quest != roomQuests_arr.end() ? &*quest : nullptr;
}

int QuestManager::GetRoomQuestFurnitureModelID(RoomID roomID) const {
  const Quest* quest = GetRoomQuest(roomID);
  if (!quest) {
    ReportError("GetRoomQuestFurnitureModelID | Room quest is null");
    return -1;
  }
  // The first furniture reward counts, and its quantity is the model ID. A quest without furniture
  // gives -1, as a missing quest does.
  const auto furniture = std::ranges::find(quest->rewards, RewardType::kFurniture, &Reward::type);
  return furniture != quest->rewards.end() ? furniture->quantity : -1;
}

bool QuestManager::IsRoomQuestUnlocked(const Quest& quest) {
  return RenovationGameApi::Metagame().IsRoomFinished(quest.roomQuestID);
}

void QuestManager::SaveQuestProgress(const std::string& questID, int levelIDX, bool isRoomQuest) {
  Preferences::SetInt(QuestList::RoomOrLevelQuests(isRoomQuest).progressKeyPrefix + questID, levelIDX);
  // Writes to the disk at once, unlike AdvanceQuest, which leaves this to its caller.
  Preferences::SaveNow();
}

}  // namespace HiddenObject
