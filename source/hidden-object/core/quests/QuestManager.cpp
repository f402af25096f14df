#include "hidden-object/core/quests/QuestManager.h"

#include "engine/files/Preferences.h"
#include "game-bridge/RenovationGameApi.h"

namespace HiddenObject {

using namespace Engine;
using namespace Vantorel::RenovationGame;

namespace {

// Values for the parameter `isRoomQuest`.
constexpr bool kLevelQuest = false, kRoomQuest = true;

std::vector<Quest> ReadQuests(bool isRoomQuest) {
  try {
    return QuestList::Of(isRoomQuest).Read();
  } catch (const JsonProblem& problem) {
    ReportError("Quest manager | init | could not parse quest: {}", problem.what());
    return {};
  }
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
  if (!player_.IsLoaded()) return ReportInformation("Quest manager | user data is null");
  CopyProgressToPreferences(player_.Get());
  if (!currentQuest()) return ReportInformation("Quest manager | current quest is null");
  player_.Change([this](UserDataVO& playerData) {
    const Quest* currentLevelQuest = QuestAt(playerData.q_Idx, kLevelQuest);
    const Quest* currentRoomQuest = QuestAt(playerData.rq_Idx, kRoomQuest);
    if (currentLevelQuest) currentLevelQuest->StoreAsCurrentQuest(playerData, playerData.q_Level);
    if (currentRoomQuest) currentRoomQuest->StoreAsCurrentQuest(playerData, playerData.rq_Level);
  });
  initialised = true;
}

// Copies the progress of the quests from the player's data to the preferences. In older saves and in saves
// from another device, only the player's data contain it.
void QuestManager::CopyProgressToPreferences(const UserDataVO& record) const {
  const auto hasProgressInRecord = [&](bool isRoomQuest) {
    const QuestList& list = QuestList::Of(isRoomQuest);
    return record.*list.idx != 0 || record.*list.level != 0;
  };
  const auto hasProgressInPreferences = [this](bool isRoomQuest) {
    const Quest* first = QuestAt(0, isRoomQuest);
    return first && Preferences::Has(first->ProgressKey());
  };
  if (!hasProgressInRecord(kLevelQuest) && !hasProgressInRecord(kRoomQuest)) return;
  if (hasProgressInPreferences(kLevelQuest) || hasProgressInPreferences(kRoomQuest)) {
    return ReportInformation(
        "Quest manager | fixBackwardCompatibility | quests have already been recorded in player prefs");
  }
  for (const bool isRoomQuest : {kLevelQuest, kRoomQuest}) {
    if (hasProgressInRecord(isRoomQuest)) CopyProgressToPreferences(record, isRoomQuest);
  }
}

void QuestManager::CopyProgressToPreferences(const UserDataVO& record, bool isRoomQuest) const {
  constexpr int kLevelForReplayOfCompletedQuest = 0;
  const QuestList& fields = QuestList::Of(isRoomQuest);
  const int currentQuestIndex = record.*fields.idx, currentLevel = record.*fields.level;
  for (const Quest& quest : Quests(isRoomQuest)) {
    if (quest.idx > currentQuestIndex) break;
    const bool isCompleted = quest.idx < currentQuestIndex;
    const int nextLevel = isCompleted ? kLevelForReplayOfCompletedQuest : currentLevel;
    SaveQuestProgress(quest.id, nextLevel, isRoomQuest);
  }
}

const Quest* QuestManager::QuestAt(int idx, bool isRoomQuest) const {
  const std::vector<Quest>& quests = Quests(isRoomQuest);
  return idx >= 0 && idx < std::ssize(quests) ? &quests[idx] : nullptr;
}

const Quest* QuestManager::SelectedQuest(const UserDataVO& record, bool isRoomQuest) const {
  const QuestList& fieldsOfPlayerData = QuestList::Of(isRoomQuest);
  const std::string& selectedId = record.*fieldsOfPlayerData.id;
  const int selectedIndex = record.*fieldsOfPlayerData.idx;
  const std::vector<Quest>& quests = Quests(isRoomQuest);
  const auto selectedById = std::ranges::find(quests, selectedId, &Quest::id);
  if (selectedById != quests.end()) return &*selectedById;

  const char* kind = isRoomQuest ? "room quest" : "quest";
  ReportInformation("Quest manager | user data has no {0} id or {0} id is not contained in {0}s dictionary",
                    kind);
  const Quest* selectedByIndex = QuestAt(selectedIndex, isRoomQuest);
  if (!selectedByIndex) ReportInformation("Quest manager | user data has invalid {} idx", kind);
  return selectedByIndex;
}

const Quest* QuestManager::currentQuest() const {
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
  const bool exists = quest && currentLevelIDX >= 0 && currentLevelIDX < quest->NumScenes();
  return exists ? &quest->scenes[currentLevelIDX] : nullptr;
}

std::vector<TimeChallengeReward> QuestManager::GetRewardsForCurrentQuest(bool isRoomQuest) const {
  const Quest* quest = SelectedQuest(player_.Get(), isRoomQuest);
  return quest ? quest->rewards : std::vector<TimeChallengeReward>();
}

// The caller writes the preferences to the disk, together with the rewards. They must not be written earlier.
bool QuestManager::AdvanceQuest(UserDataVO& record, bool isRoomQuest) const {
  const Quest* quest = SelectedQuest(record, isRoomQuest);
  if (!quest) return true;
  const int next = record.*QuestList::Of(isRoomQuest).level + 1;
  const bool completed = next >= quest->NumScenes();
  quest->StoreAsCurrentQuest(record, completed ? 0 : next);
  Preferences::SetInt(quest->ProgressKey(), completed ? 0 : next);
  if (completed) SelectNextQuest(*quest, record);
  return completed;
}

void QuestManager::SelectNextQuest(const Quest& completed, UserDataVO& record) const {
  const QuestList& fieldsOfPlayerData = QuestList::Of(completed.isRoomQuest);
  bool& areAllQuestsFinished = record.*fieldsOfPlayerData.finished;
  bool& isPlayingQuest = record.*fieldsOfPlayerData.isOn;
  const Quest* next = QuestAt(completed.idx + 1, completed.isRoomQuest);
  if (!next) {
    areAllQuestsFinished = true;
    isPlayingQuest = false;
    return;
  }
  // If the player has repeated an old quest, the next one can already have progress.
  const int level = next->NextLevel();
  // This is also necessary if the quest's room is still locked. Otherwise the quest tab would never offer the
  // quest.
  Preferences::SetInt(next->ProgressKey(), level);
  if (next->isRoomQuest && !IsRoomQuestUnlocked(*next)) {
    isPlayingQuest = false;
  } else {
    next->StoreAsCurrentQuest(record, level);
  }
}

const Quest* QuestManager::GetRoomQuest(RoomID roomID) const {
  if (roomQuests_arr.empty()) ReportError("Room quests array is empty");
  const auto quest = std::ranges::find(roomQuests_arr, roomID, &Quest::roomQuestID);
  return quest != roomQuests_arr.end() ? &*quest : nullptr;
}

int QuestManager::GetRoomQuestFurnitureModelID(RoomID roomID) const {
  const Quest* quest = GetRoomQuest(roomID);
  if (!quest) {
    ReportError("GetRoomQuestFurnitureModelID | Room quest is null");
    return -1;
  }
  const auto furniture = std::ranges::find(quest->rewards, RewardType::kFurniture, &Reward::type);
  return furniture != quest->rewards.end() ? furniture->quantity : -1;
}

bool QuestManager::IsRoomQuestUnlocked(const Quest& quest) {
  return RenovationGameApi::Metagame().IsRoomFinished(quest.roomQuestID);
}

void QuestManager::SaveQuestProgress(const std::string& questID, int levelIDX, bool isRoomQuest) {
  Preferences::SetInt(QuestList::Of(isRoomQuest).progressKeyPrefix + questID, levelIDX);
  Preferences::SaveNow();
}

}  // namespace HiddenObject
