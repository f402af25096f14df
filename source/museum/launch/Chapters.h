#pragma once

#include "museum/data/content/RenoJsonContainer.h"

namespace Vantorel::Museum {

// Gives the museum the chapters of its story, each with the tasks that the content has for it.
void InitializeGameChapters(const RenoJsonContainer& content);
std::vector<int> getTasksFromRewardTaskGroupID(const RenoJsonContainer& content, int id);
bool isEndOfDayTask(const RenoJsonContainer& content, int taskId);

}  // namespace Vantorel::Museum
