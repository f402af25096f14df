#pragma once

#include "museum/data/content/RenoJsonContainer.h"

namespace Vantorel::Museum {

// Gives the museum the chapters of its story, each with the tasks that the content has for it.
void InitializeGameChapters(const RenoJsonContainer& content);
std::vector<TaskId> getTasksFromRewardTaskGroupID(const RenoJsonContainer& content, int id);
bool isEndOfDayTask(const RenoJsonContainer& content, TaskId taskId);

}  // namespace Vantorel::Museum
