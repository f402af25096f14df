#pragma once

#include "museum/data/content/RenoJsonContainer.h"

namespace Vantorel::Museum {

// Sets the list of the story's chapters in MetagameState. Each chapter gets its tasks from `content`.
void InitializeGameChapters(const RenoJsonContainer& content);
std::vector<TaskId> getTasksFromRewardTaskGroupID(const RenoJsonContainer& content, int id);
bool isEndOfDayTask(const RenoJsonContainer& content, TaskId taskId);

}  // namespace Vantorel::Museum
