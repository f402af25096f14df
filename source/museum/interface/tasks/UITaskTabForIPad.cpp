/*
 * Finds the chapter that contains a task and shows its name, number and progress. RenderInfo first
 * makes the chapter current, both in MetagameState and for the game, and then fills the header.
 * The bar and the gifts use the same scale, the number of tasks in the chapter, so a gift is
 * reached when the tasks up to the end of its day are done.
 */
#include "museum/interface/tasks/UITaskTabForIPad.h"

#include "game-bridge/RenovationGameApi.h"
#include "museum/data/MetagameState.h"
#include "museum/data/tasks/TaskManager.h"
#include "museum/data/text/Localization.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

// Returns the number of chapters that players can play. The last chapters may have no tasks, because their
// story hasn't been written yet.
int CountPlayableChapters(const std::vector<GameChapter>& chapters) {
  const auto hasTasks = [](const GameChapter& chapter) { return !chapter.TaskIds.empty(); };
  // Searches backwards for the last chapter with tasks. Indexes start at 0, so index 4 means 5
  // chapters. At least one chapter must have tasks, because the result is dereferenced unchecked;
  // RenderInfo ensures this by finding the task in a chapter first.
  return std::find_if(chapters.rbegin(), chapters.rend(), hasTasks)->ChapterIdx + 1;
}

// Returns how many tasks each day of the chapter has. If these numbers are missing, reports an error and
// returns an empty list.
const std::vector<int>& TaskCountOfEachDay(const GameChapter& chapter) {
  if (chapter.EndOfDayTasksCounts.empty())
    ReportError("EndOfDayTasksIndexes has not been set for chapter: {}", chapter.Name);
  return chapter.EndOfDayTasksCounts;
}

void SetCurrentChapter(const GameChapter& chapter, const std::string& translatedName) {
  MetagameState::Current().currentGameChapter = chapter;
  RenovationGame::RenovationGameApi::Metagame().CurrentChapter = {chapter.ChapterIdx, translatedName};
}

}  // namespace

void UITaskTabForIPad::RenderInfo(TaskId taskId) {
  ReportInformation("Task ID: {}", taskId);
  const std::vector<GameChapter>& chapters = MetagameState::Current().GameChapters;
  const auto chapter = std::ranges::find_if(
      chapters, [&](const GameChapter& each) { return std::ranges::count(each.TaskIds, taskId) > 0; });
  // For an unknown task, the header and the current chapter stay as they were.
  if (chapter == chapters.end()) return ReportError("Task ID not found in any chapter");
  const std::string name = Localized(chapter->Name);
  SetCurrentChapter(*chapter, name);

  Self().SetActive(true);
  ChapterNameTxt->SetText(name);
  GameProgressTxt->SetText(fmt::format("{} {} / {}", Localized("Chapter"), chapter->ChapterIdx + 1,
                                       CountPlayableChapters(chapters)));
  ShowProgress(*chapter);
  PlaceGiftsOnProgressBar(*chapter);
}

void UITaskTabForIPad::ShowProgress(const GameChapter& chapter) {
  const auto done = std::ranges::count_if(chapter.TaskIds, &TaskManager::TaskComplete);
  // True only while exactly one task is left: with 12 tasks, it is true after 11 and false again
  // after 12.
  const bool isLast = done + 1 == std::ssize(chapter.TaskIds);
  if (isLast) ReportInformation("Last task");
  RenovationGame::RenovationGameApi::Metagame().IsEndOfChapter = isLast;
  progressBar->SetValue(static_cast<float>(done) / static_cast<float>(chapter.TaskIds.size()));
}

void UITaskTabForIPad::PlaceGiftsOnProgressBar(const GameChapter& chapter) {
  const std::vector<int>& taskCountOfEachDay = TaskCountOfEachDay(chapter);
  float positionOnBar = 0;
  for (size_t day = 0; day < GiftBoxIcons.size(); ++day) {
    RectNode& gift = *GiftBoxIcons[day];
    // With three days, only the first two gifts are shown. The 1 is added on the left because the
    // size is unsigned: for an empty list, size() - 1 would wrap around to a huge number instead
    // of hiding all gifts.
    const bool isBeforeLastDay = day + 1 < taskCountOfEachDay.size();
    gift.SetActive(isBeforeLastDay);
    if (!isBeforeLastDay) continue;
    // The shares add up from day to day. With days of 3, 4 and 5 tasks, the gifts are at 3/12 =
    // 0.25 and 7/12 = 0.58 of the width.
    positionOnBar += static_cast<float>(taskCountOfEachDay[day]) / static_cast<float>(chapter.TaskIds.size());
    gift.SetAnchor({positionOnBar, gift.AnchorMin().y});
  }
}

}  // namespace Vantorel::Museum
