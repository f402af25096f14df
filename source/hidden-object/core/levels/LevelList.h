#pragma once

#include <map>

#include "game-bridge/TimelineAPI.h"
#include "hidden-object/core/levels/Quest.h"
#include "hidden-object/core/state/TutorialSO.h"

namespace HiddenObject {

// A number for each branch of the A/B test, and one for the developers' branch DEV.
struct NumbersByAbTestBranch {
  int A = 0, B = 0, DEV = 0;
  FIELDS(A, B, DEV)

  // Returns the number for a branch. An unknown branch gets the number of branch A.
  int NumberForBranch(const std::string& abTestBranch) const {
    return abTestBranch == "B" ? B : abTestBranch == "DEV" ? DEV : A;
  }
};

// The position of a level in each branch of the A/B test, and its play mode there.
struct TimelineABItem {
  std::string id;
  NumbersByAbTestBranch playmode, levelIdx;
  FIELDS(id, playmode, levelIdx)
};

// The levels of the main track, which is the series of normal levels, and the data that can change their
// order.
struct LevelList {
  std::vector<LevelConfigVO> levelsInDefaultOrder;
  std::optional<std::map<std::string, TimelineABItem>> TimelineAB_dic;  // the keys are level ids
  std::vector<LevelConfigVO> xmasLevels, levelsAfterXmasLevels;

  // Reads the lists from content/levels. A list that can't be read is reported and stays empty.
  static LevelList Read();

  std::vector<LevelConfigVO> LevelsSortedForAbTestBranch(const std::string& abTestBranch) const;
  // Returns a copy of `levels` in which the Christmas levels (the member `xmasLevels`) replace the first
  // levels. The levels in the member `levelsAfterXmasLevels` are inserted after the Christmas levels.
  std::vector<LevelConfigVO> WithChristmasLevels(const std::vector<LevelConfigVO>& levels) const;
};

TutLevel TutorialOfLevel(int level, const Vantorel::RenovationGame::TimelineAPI& tutorialTimeline);

}  // namespace HiddenObject
