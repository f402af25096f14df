#pragma once

#include "museum/data/content/RenoJsonContainer.h"

namespace Vantorel::Museum {

// Sets the list of the story's chapters in MetagameState. Each chapter gets its tasks from `renovationData`.
void InitializeGameChapters(const RenoJsonContainer& renovationData);
std::vector<TaskId> getTasksFromRewardTaskGroupID(const RenoJsonContainer& renovationData, int id);
bool isEndOfDayTask(const RenoJsonContainer& renovationData, TaskId taskId);

}  // namespace Vantorel::Museum
