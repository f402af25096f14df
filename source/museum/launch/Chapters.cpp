#include "museum/launch/Chapters.h"

#include <algorithm>
#include "museum/data/MetagameState.h"

namespace Vantorel::Museum {

void InitializeGameChapters(const RenoJsonContainer& content) {
  std::vector<GameChapter>& chapters = MetagameState::Current().GameChapters;
  chapters = {
      {0, "Main Lobby", {1, 2}},
      {1, "Front Garden", {3}},
      {2, "Jurassic Exhibit & Waterfall", {4, 5}},
      {3, "Ancient Egypt", {6, 7}},
      {4, "Ancient Rome", {8, 9, 10}},
      {5, "Terrace Cafe", {11, 12}},
      {6, "Square Garden", {13}},
      {7, "Geology", {14, 15}},
      {8, "Zen Garden", {16, 17}},
      {9, "Renaissance Exhibit", {18, 19, 20}},
      {10, "Indoor Cafe", {21}},
      {11, "Ocean Exhibit", {22, 23}},
      {12, "History of Cinema", {24, 25, 26}},
      {13, "Ice Age Exhibit", {27, 28}},
      {14, "Ancient Americas", {29, 30}},
  };
  for (GameChapter& chapter : chapters) {
    for (const int id : chapter.RewardTaskGroupIds) {
      const std::vector<TaskId> tasks = getTasksFromRewardTaskGroupID(content, id);
      chapter.TaskIds.insert(chapter.TaskIds.end(), tasks.begin(), tasks.end());
      chapter.EndOfDayTasksCounts.push_back(static_cast<int>(tasks.size()));
    }
  }
  MetagameState::Current().currentGameChapter = chapters.front();
}

std::vector<TaskId> getTasksFromRewardTaskGroupID(const RenoJsonContainer& content, int id) {
  std::vector<TaskId> tasks;
  for (const RewardTaskGroupDefinition& day : content.RewardTaskGroups) {
    if (day.RewardTaskGroupId != id) continue;
    for (const int groupId : day.TaskGroups) {
      for (const TaskGroupDefinition& group : content.TaskGroups) {
        if (group.TaskGroupId == groupId)
          tasks.insert(tasks.end(), group.TaskIds.begin(), group.TaskIds.end());
      }
    }
  }
  return tasks;
}

bool isEndOfDayTask(const RenoJsonContainer& content, TaskId taskId) {
  return std::ranges::any_of(content.Tasks, [&](const TaskDefinition& task) {
    return task.TaskId == taskId && task.Name == "End the Day";
  });
}

}  // namespace Vantorel::Museum
