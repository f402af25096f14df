#pragma once

#include <filesystem>

#include "game-bridge/Quest.h"

namespace Vantorel::Museum {

enum class QuestState { ALREADY_PLAYED, CURRENTLY_ACTIVE, NOT_PLAYED, LOCKED };

// A quest and the player's progress in it.
struct QuestProgress {
  static QuestProgress Of(const RenovationGame::UiQuest& quest,
                          const RenovationGame::UI_UserData& savedPlayerData);

  bool CanBePlayed() const {
    return state == QuestState::ALREADY_PLAYED || state == QuestState::CURRENTLY_ACTIVE;
  }
  // The fraction of the quest's levels that are completed, for a progress bar. It is never 0, so the bar
  // doesn't look empty.
  float CompletedFraction() const;
  // The file in which the preview picture of one of the quest's levels is stored.
  std::filesystem::path LevelPreviewFile(int levelIndex) const;

  RenovationGame::UiQuest quest;
  QuestState state = QuestState::NOT_PLAYED;
  int level = 0;  // index of the next level in the quest
};

}  // namespace Vantorel::Museum
