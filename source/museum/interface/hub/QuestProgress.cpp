/*
 * Derives a quest's state from room completion, stored preferences and the user's save, and turns
 * its next level into a fraction and a picture path.
 */
#include "museum/interface/hub/QuestProgress.h"

#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "game-bridge/RenovationGameApi.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace RenovationGame;

namespace {

constexpr float kMinFraction = 0.05f;

QuestState getQuestState(const UiQuest& quest, const UI_UserData& userData) {
  using enum QuestState;
  // Tested first, so an unfinished room locks its quest even if progress is stored for it.
  if (quest.isRoomQuest && !RenovationGameApi::Metagame().IsRoomFinished(quest.roomQuestID)) return LOCKED;
  const bool reached = Preferences::Has(quest.ProgressKey()) || (!quest.isRoomQuest && userData.q_Finished);
  // The first quest is active without stored progress, so a new player has one to begin with.
  if (!reached) return quest.idx == 0 ? CURRENTLY_ACTIVE : NOT_PLAYED;
  // The list supplies a pointer to a member of the user data, so room quests and level quests are
  // each compared with the index for their own kind.
  return quest.idx == userData.*QuestList::RoomOrLevelQuests(quest.isRoomQuest).idx ? CURRENTLY_ACTIVE
                                                                                    : ALREADY_PLAYED;
}

}  // namespace

QuestProgress QuestProgress::Of(const UiQuest& quest, const UI_UserData& userData) {
  return {quest, getQuestState(quest, userData), quest.NextLevel()};
}

float QuestProgress::CompletedFraction() const {
  // The lower limit keeps a little of the bar visible: 0 of 8 levels gives 0.05, while 2 of 8
  // gives 0.25.
  return std::max(kMinFraction, static_cast<float>(level) / static_cast<float>(quest.NumScenes()));
}

std::filesystem::path QuestProgress::LevelPreviewFile(int levelIndex) const {
  const UI_LevelConfigVO& scene = quest.scenes.at(levelIndex);
  return DataFolder() / "quest" / fmt::format("{}_{}.jpg", scene.artset, scene.sceneIDX);
}

}  // namespace Vantorel::Museum
