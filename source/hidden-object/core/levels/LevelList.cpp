#include "hidden-object/core/levels/LevelList.h"

#include "engine/files/Content.h"
#include "hidden-object/core/helpers/LenientJson.h"

namespace HiddenObject {

using namespace Engine;
using Levels = std::vector<LevelConfigVO>;

namespace {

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

}  // namespace

LevelList LevelList::Read() {
  LevelList list;
  list.levelsInDefaultOrder =
      ReadDocument<Levels>("levels/levels.json", "LevelsJsonFileAsset").value_or(Levels());
  ReportInformation("LevelsJsonFileAsset : {}", list.levelsInDefaultOrder.size());
  for (const Quest& quest : ReadQuests("levels/room-quests.json")) {
    if (quest.roomQuestID == RoomID::XMAS) AddLevels(list.xmasLevels, quest.scenes);
  }
  for (const Quest& quest : ReadQuests("levels/second-quests.json"))
    AddLevels(list.secondQuestLevels, quest.scenes);
  list.TimelineAB_dic =
      ReadDocument<std::map<std::string, TimelineABItem>>("levels/timeline.json", "TimelineAB_dic");
  if (list.TimelineAB_dic) ReportInformation("TimelineAB_dic : {}", list.TimelineAB_dic->size());
  return list;
}

Levels LevelList::OrderedForBranch(const std::string& abBranch) const {
  if (!TimelineAB_dic) return levelsInDefaultOrder;
  if (abBranch.empty()) {
    ReportWarning("Selected AB branch is null or empty");
    return levelsInDefaultOrder;
  }
  if (abBranch != "A" && abBranch != "B" && abBranch != "DEV") ReportError("Invalid AB branch {}", abBranch);

  std::map<int, LevelConfigVO> levelsByPosition;
  Levels levelsWithoutPosition, levels;
  for (LevelConfigVO level : levelsInDefaultOrder) {
    if (const auto item = TimelineAB_dic->find(level.id); item != TimelineAB_dic->end()) {
      level.playMode = static_cast<PlayMode>(item->second.playmode.ForBranch(abBranch));
      level.levelIDX = item->second.levelIdx.ForBranch(abBranch);
      levelsByPosition[level.levelIDX] = level;
    } else {
      levelsWithoutPosition.push_back(level);
    }
  }
  std::erase_if(levelsWithoutPosition,
                [&](const LevelConfigVO& level) { return levelsByPosition.contains(level.levelIDX); });
  for (const auto& [index, level] : levelsByPosition) levels.push_back(level);
  AddLevels(levels, levelsWithoutPosition);
  return levels;
}

Levels LevelList::WithChristmasLevels(const Levels& levels) const {
  Levels levelsWithChristmas = xmasLevels;
  AddLevels(levelsWithChristmas, secondQuestLevels);
  AddLevels(levelsWithChristmas, std::span(levels).subspan(std::min(xmasLevels.size(), levels.size())));
  return levelsWithChristmas;
}

TutLevel TutorialOfLevel(int level, const Vantorel::RenovationGame::TimelineAPI& timeline) {
  // The levels with tutorials, in the order of the enumeration TutLevel.
  const std::array tutorialLevels{timeline.baseMechanicsTutorial, timeline.hintTutorial,
                                  timeline.keysTutorial,          timeline.flashlightTutorial,
                                  timeline.scannerTutorial,       timeline.bonusBarTutorial,
                                  timeline.maxBonusTutorial,      timeline.watchAdTutorial};
  const auto tutorial = std::ranges::find(tutorialLevels, level);
  return tutorial != tutorialLevels.end() ? static_cast<TutLevel>(tutorial - tutorialLevels.begin())
                                          : TutLevel::NONE;
}

}  // namespace HiddenObject
