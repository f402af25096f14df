/*
 * Loads the two quest lists and tracks the player's position in them. Two constant tables hold
 * what differs between level quests and room quests, so the other code picks a table by
 * isRoomQuest and works the same way for both. Read throws at the first quest that breaks a rule,
 * and NextLevel relies on one of these rules.
 */
#include "game-bridge/Quest.h"

#include "engine/base/Json.h"
#include "engine/files/Content.h"
#include "engine/files/Preferences.h"

namespace Vantorel::RenovationGame {

using namespace Engine;

namespace {

using Player = UserDataVO;

// Through the member pointers, StoreAsCurrentQuest writes to the q_ fields with this table and to
// the rq_ fields with kRoomQuests.
constexpr QuestList kLevelQuests{.isRoomQuest = false,
                                 .file = "levels/quests.json",
                                 .progressKeyPrefix = CoreGame::LastPlayedQuestKey,
                                 .isOn = &Player::q_IsOn,
                                 .finished = &Player::q_Finished,
                                 .idx = &Player::q_Idx,
                                 .level = &Player::q_Level,
                                 .numScenes = &Player::q_NumScenes,
                                 .id = &Player::q_id};
constexpr QuestList kRoomQuests{.isRoomQuest = true,
                                .file = "levels/room-quests.json",
                                .progressKeyPrefix = CoreGame::LastPlayedRoomQuestKey,
                                .isOn = &Player::rq_IsOn,
                                .finished = &Player::rq_Finished,
                                .idx = &Player::rq_Idx,
                                .level = &Player::rq_Level,
                                .numScenes = &Player::rq_NumScenes,
                                .id = &Player::rq_id};

// Returns the end of the error sentence that Read builds, or null. The quest must be an element of
// the list itself, not a copy, because its position comes from pointer subtraction.
const char* FindProblem(const Quest& quest, const std::vector<Quest>& list, bool isRoomQuest) {
  if (quest.id.empty()) return "has no id";
  // The search also finds the quest itself, so a unique id gives 1.
  if (std::ranges::count(list, quest.id, &Quest::id) > 1) return "has the same id as another quest";
  const auto position = &quest - list.data();
  if (quest.idx != position) return "has an idx that differs from its position in the list";
  if (quest.isRoomQuest != isRoomQuest) return "has the wrong value of isRoomQuest for this list";
  if (quest.scenes.empty()) return "has no scenes";
  if (quest.rewards.size() < Quest::kMinRewards) return "has too few rewards";
  return nullptr;
}

}  // namespace

std::string Quest::ProgressKey() const {
  return QuestList::RoomOrLevelQuests(isRoomQuest).progressKeyPrefix + id;
}

int Quest::NextLevel() const {
  // With 5 scenes, a stored 7 becomes 4. std::clamp needs an upper bound of at least 0, which
  // holds because Read rejects quests without scenes.
  return std::clamp(Engine::Preferences::GetInt(ProgressKey()), 0, NumScenes() - 1);
}

// Leaves the isOn and finished members of the player's data unchanged.
void Quest::StoreAsCurrentQuest(UserDataVO& playerData, int nextLevelToPlay) const {
  const QuestList& list = QuestList::RoomOrLevelQuests(isRoomQuest);
  playerData.*list.id = id;
  playerData.*list.idx = idx;
  playerData.*list.level = nextLevelToPlay;
  playerData.*list.numScenes = NumScenes();
}

const QuestList& QuestList::RoomOrLevelQuests(bool isRoomQuest) {
  return isRoomQuest ? kRoomQuests : kLevelQuests;
}

std::vector<Quest> QuestList::Read() const {
  std::vector<Quest> quests;
  JsonReader reader(file);
  reader.Read(ParseJson(ReadContentText(file).value_or("")), quests);
  if (reader.HasProblems()) throw JsonProblem(fmt::format("{} is not a valid list of quests", file));
  for (const Quest& quest : quests) {
    if (const char* problem = FindProblem(quest, quests, isRoomQuest))
      throw JsonProblem(fmt::format("\"{}\" in {} {}", quest.id, file, problem));
  }
  return quests;
}

}  // namespace Vantorel::RenovationGame
