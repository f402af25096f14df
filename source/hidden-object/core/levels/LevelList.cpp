/*
 * Reads the level lists from JSON files and derives from them the order in which levels are
 * played. LevelList::Read fills the lists once; the two member functions that arrange levels then
 * return new vectors and leave the stored lists unchanged, so they can be called repeatedly with
 * different branches. Unreadable data leads to empty lists or the default order instead of an
 * exception from this code. Finding the tutorial of a level is independent of these lists.
 */
#include "hidden-object/core/levels/LevelList.h"

#include "engine/files/Content.h"
#include "hidden-object/core/helpers/LenientJson.h"

namespace HiddenObject {

using namespace Engine;
using Levels = std::vector<LevelConfigVO>;

namespace {

// A file that can't be read is treated as empty text, so it takes the same path through the parser
// as a damaged one. `name` only serves the error message.
template <class T>
std::optional<T> ReadDocument(const std::string& file, const std::string& name) {
  return ReadLeniently<T>(ReadContentText(file).value_or(""),
                          fmt::format("{} could not be parsed: {}", name, file));
}

std::vector<Quest> ReadQuests(const std::string& file) {
  return ReadDocument<std::vector<Quest>>(file, "LevelsJsonFileAsset").value_or(std::vector<Quest>());
}

void AddLevels(Levels& levels, std::span<const LevelConfigVO> more) {
  levels.insert(levels.end(), more.begin(), more.end());
}

Levels ReadChristmasLevels() {
  Levels levels;
  for (const Quest& quest : ReadQuests("levels/room-quests.json")) {
    if (quest.roomQuestID == RoomID::XMAS) AddLevels(levels, quest.scenes);
  }
  return levels;
}

// Unlike the Christmas list, this takes the scenes of all quests in its file, whatever their room,
// in file order.
Levels ReadLevelsAfterChristmasLevels() {
  Levels levels;
  for (const Quest& quest : ReadQuests("levels/second-quests.json")) AddLevels(levels, quest.scenes);
  return levels;
}

std::optional<std::map<std::string, TimelineABItem>> ReadLevelOrdersOfAbTest() {
  auto orders = ReadDocument<std::map<std::string, TimelineABItem>>("levels/timeline.json", "TimelineAB_dic");
  if (orders) ReportInformation("TimelineAB_dic : {}", orders->size());
  return orders;
}

// Returns the reordered levels, followed by the other levels whose index is not used by a reordered one.
Levels JoinLevels(const std::map<int, LevelConfigVO>& reorderedLevelsByIndex, const Levels& otherLevels) {
  // The map is sorted by index, so the reordered levels come out in ascending order. Example:
  // reordered levels at 0 and 2, and others with the indices 0, 1, 2 and 3, give the sequence 0,
  // 2, 1, 3, where 0 and 2 are the reordered ones.
  Levels levels;
  for (const auto& [index, level] : reorderedLevelsByIndex) levels.push_back(level);
  for (const LevelConfigVO& level : otherLevels) {
    const bool isReplaced = reorderedLevelsByIndex.contains(level.levelIDX);
    if (!isReplaced) levels.push_back(level);
  }
  return levels;
}

// Returns the level with the play mode and the index that it has in this branch of the A/B test.
LevelConfigVO ChangeIndexAndPlayMode(LevelConfigVO level, const TimelineABItem& change,
                                     const std::string& branch) {
  // The data stores the play mode as a number, so changing the numeric values of PlayMode changes
  // the meaning of existing files.
  level.playMode = static_cast<PlayMode>(change.playmode.NumberForBranch(branch));
  level.levelIDX = change.levelIdx.NumberForBranch(branch);
  return level;
}

Levels SortLevelsForBranch(const Levels& levels,
                           const std::map<std::string, TimelineABItem>& changesByLevelId,
                           const std::string& abTestBranch) {
  std::map<int, LevelConfigVO> reorderedLevelsByIndex;
  Levels otherLevels;
  for (const LevelConfigVO& level : levels) {
    // Levels are matched by the key of the map; the `id` inside the item is not used.
    const auto change = changesByLevelId.find(level.id);
    if (change == changesByLevelId.end()) {
      otherLevels.push_back(level);
    } else {
      const LevelConfigVO reorderedLevel = ChangeIndexAndPlayMode(level, change->second, abTestBranch);
      // An index can hold only one level. If two levels get the same index in this branch, the
      // later one in the list replaces the earlier one.
      reorderedLevelsByIndex[reorderedLevel.levelIDX] = reorderedLevel;
    }
  }
  return JoinLevels(reorderedLevelsByIndex, otherLevels);
}

}  // namespace

LevelList LevelList::Read() {
  LevelList list;
  list.levelsInDefaultOrder =
      ReadDocument<Levels>("levels/levels.json", "LevelsJsonFileAsset").value_or(Levels());
  ReportInformation("LevelsJsonFileAsset : {}", list.levelsInDefaultOrder.size());
  list.xmasLevels = ReadChristmasLevels();
  list.levelsAfterXmasLevels = ReadLevelsAfterChristmasLevels();
  list.TimelineAB_dic = ReadLevelOrdersOfAbTest();
  return list;
}

Levels LevelList::LevelsSortedForAbTestBranch(const std::string& abTestBranch) const {
  const bool hasLevelOrderPerBranch = TimelineAB_dic.has_value();
  if (!hasLevelOrderPerBranch) return levelsInDefaultOrder;
  if (abTestBranch.empty()) {
    ReportWarning("Selected AB branch is null or empty");
    return levelsInDefaultOrder;
  }
  const bool isKnownBranch = abTestBranch == "A" || abTestBranch == "B" || abTestBranch == "DEV";
  // An unknown branch is reported but still sorted: NumberForBranch then returns the numbers of
  // branch A.
  if (!isKnownBranch) ReportError("Invalid AB branch {}", abTestBranch);
  return SortLevelsForBranch(levelsInDefaultOrder, *TimelineAB_dic, abTestBranch);
}

Levels LevelList::WithChristmasLevels(const Levels& levels) const {
  Levels levelsWithChristmas = xmasLevels;
  AddLevels(levelsWithChristmas, levelsAfterXmasLevels);
  // Skips as many normal levels as there are Christmas levels. With 3 Christmas levels, 2 inserted
  // after them and 10 normal ones, the result has 3 + 2 + 7 = 12 levels. The minimum keeps the
  // offset within the list if there are fewer normal levels than Christmas levels.
  AddLevels(levelsWithChristmas, std::span(levels).subspan(std::min(xmasLevels.size(), levels.size())));
  return levelsWithChristmas;
}

// The position of the match in the array becomes the enumeration value, so both must keep the same
// order, starting at 0. A level equal to `keysTutorial` alone is found at position 2. If several
// tutorials are set to the same level, the first in the array wins.
TutLevel TutorialOfLevel(int level, const Vantorel::RenovationGame::TimelineAPI& tutorialTimeline) {
  // The levels with tutorials, in the order of the enumeration TutLevel.
  const std::array tutorialLevels{tutorialTimeline.baseMechanicsTutorial, tutorialTimeline.hintTutorial,
                                  tutorialTimeline.keysTutorial,          tutorialTimeline.flashlightTutorial,
                                  tutorialTimeline.scannerTutorial,       tutorialTimeline.bonusBarTutorial,
                                  tutorialTimeline.maxBonusTutorial,      tutorialTimeline.watchAdTutorial};
  const auto tutorial = std::ranges::find(tutorialLevels, level);
  return tutorial != tutorialLevels.end() ? static_cast<TutLevel>(tutorial - tutorialLevels.begin())
                                          : TutLevel::NONE;
}

}  // namespace HiddenObject
