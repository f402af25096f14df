#pragma once

#include <filesystem>

#include "game-bridge/Quest.h"

namespace Vantorel::Museum {

enum class QuestState { ALREADY_PLAYED, CURRENTLY_ACTIVE, NOT_PLAYED, LOCKED };

// Where the player stands with one quest.
struct QuestStanding {
  static QuestStanding Of(const RenovationGame::UiQuest& quest, const RenovationGame::UI_UserData& userData);

  bool CanBePlayed() const {
    return state == QuestState::ALREADY_PLAYED || state == QuestState::CURRENTLY_ACTIVE;
  }
  // Of the scenes that are done, for a bar, which is never quite empty.
  float Progress() const;
  // Where the picture of one of its scenes is kept.
  std::filesystem::path ThumbFile(int sceneIndex) const;

  RenovationGame::UiQuest quest;
  QuestState state = QuestState::NOT_PLAYED;
  int level = 0;  // the next to be played
};

}  // namespace Vantorel::Museum
