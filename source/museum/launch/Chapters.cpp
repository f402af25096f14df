/*
 * Builds the table of chapters from a fixed list of days and the renovation data. The tasks of a
 * day are found in two stages: its reward task group names task groups, and these name the tasks.
 * A chapter then holds the tasks of all its days in one list, in the order of the days.
 */
#include "museum/launch/Chapters.h"

#include <algorithm>
#include "museum/data/MetagameState.h"

namespace Vantorel::Museum {

namespace {

// Ids of reward task groups. Each of them contains the tasks of one day.
using Days = std::vector<int>;

void AddTasksOfEachDay(GameChapter& chapter, const RenoJsonContainer& renovationData) {
  for (const int dayId : chapter.RewardTaskGroupIds) {
    const std::vector<TaskId> tasksOfDay = getTasksFromRewardTaskGroupID(renovationData, dayId);
    chapter.TaskIds.insert(chapter.TaskIds.end(), tasksOfDay.begin(), tasksOfDay.end());
    // These are counts per day, not running totals: days with 4 and 6 tasks give {4, 6}, while
    // TaskIds holds 10 ids.
    chapter.EndOfDayTasksCounts.push_back(static_cast<int>(tasksOfDay.size()));
  }
}

void AddTasksOfTaskGroup(int taskGroupId, const RenoJsonContainer& renovationData,
                         std::vector<TaskId>& tasks) {
  for (const TaskGroupDefinition& taskGroup : renovationData.TaskGroups) {
    if (taskGroup.TaskGroupId == taskGroupId)
      tasks.insert(tasks.end(), taskGroup.TaskIds.begin(), taskGroup.TaskIds.end());
  }
}

}  // namespace

void InitializeGameChapters(const RenoJsonContainer& renovationData) {
  std::vector<GameChapter>& chapters = MetagameState::Current().GameChapters;
  // The assignment replaces earlier chapters, so a second call doesn't add their tasks twice.
  chapters = {
      {0, "Main Lobby", Days{1, 2}},
      {1, "Front Garden", Days{3}},
      {2, "Jurassic Exhibit & Waterfall", Days{4, 5}},
      {3, "Ancient Egypt", Days{6, 7}},
      {4, "Ancient Rome", Days{8, 9, 10}},
      {5, "Terrace Cafe", Days{11, 12}},
      {6, "Square Garden", Days{13}},
      {7, "Geology", Days{14, 15}},
      {8, "Zen Garden", Days{16, 17}},
      {9, "Renaissance Exhibit", Days{18, 19, 20}},
      {10, "Indoor Cafe", Days{21}},
      {11, "Ocean Exhibit", Days{22, 23}},
      {12, "History of Cinema", Days{24, 25, 26}},
      {13, "Ice Age Exhibit", Days{27, 28}},
      {14, "Ancient Americas", Days{29, 30}},
  };
  for (GameChapter& chapter : chapters) AddTasksOfEachDay(chapter, renovationData);
  // Must follow the loop, so that the first chapter already has its tasks here.
  MetagameState::Current().currentGameChapter = chapters.front();
}

std::vector<TaskId> getTasksFromRewardTaskGroupID(const RenoJsonContainer& renovationData, int id) {
  std::vector<TaskId> tasks;
  for (const RewardTaskGroupDefinition& rewardTaskGroup : renovationData.RewardTaskGroups) {
    // An unknown id matches nothing and gives an empty list, which counts as a day with 0 tasks.
    if (rewardTaskGroup.RewardTaskGroupId != id) continue;
    for (const int taskGroupId : rewardTaskGroup.TaskGroups)
      AddTasksOfTaskGroup(taskGroupId, renovationData, tasks);
  }
  return tasks;
}

bool isEndOfDayTask(const RenoJsonContainer& renovationData, TaskId taskId) {
  return std::ranges::any_of(renovationData.Tasks, [&](const TaskDefinition& task) {
    return task.TaskId == taskId && task.Name == "End the Day";
  });
}

}  // namespace Vantorel::Museum
