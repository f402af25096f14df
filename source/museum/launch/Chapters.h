#pragma once

#include "museum/data/content/RenoJsonContainer.h"

namespace Vantorel::Museum {

// The chapters of the story, each with the tasks that the content has for it.
std::vector<GameChapter> MakeGameChapters(const RenoJsonContainer& content);
std::vector<int> getTasksFromRewardTaskGroupID(const RenoJsonContainer& content, int id);
bool isEndOfDayTask(const RenoJsonContainer& content, int taskId);

}  // namespace Vantorel::Museum
