#pragma once

#include <map>

#include "game-bridge/TimelineAPI.h"
#include "hidden-object/core/levels/Quest.h"
#include "hidden-object/core/state/TutorialSO.h"

namespace HiddenObject {

// A number for each A/B branch, and one for the developers' track.
struct TimelineABColumns {
  int A = 0, B = 0, DEV = 0;
  FIELDS(A, B, DEV)

  // A for a branch that has no column.
  int Of(const std::string& abBranch) const { return abBranch == "B" ? B : abBranch == "DEV" ? DEV : A; }
};

// Where a level stands in each branch, and in which mode.
struct TimelineABItem {
  std::string id;
  TimelineABColumns playmode, levelIdx;
  FIELDS(id, playmode, levelIdx)
};

// The levels of the main track as the content lists them, and what changes their order.
struct LevelList {
  std::vector<LevelConfigVO> listed;
  std::optional<std::map<std::string, TimelineABItem>> TimelineAB_dic;  // by level id
  std::vector<LevelConfigVO> xmasLevels, secondQuestLevels;

  // From content/levels. What can't be read is reported and stays empty.
  static LevelList Read();

  std::vector<LevelConfigVO> InOrderOf(const std::string& abBranch) const;
  // The Christmas scenes take the place of the first levels; the second quests' scenes come in after them.
  std::vector<LevelConfigVO> WithXmas(const std::vector<LevelConfigVO>& levels) const;
};

TutLevel LessonOf(int level, const Vantorel::RenovationGame::TimelineAPI& timeline);

}  // namespace HiddenObject
