#pragma once

#include <unordered_set>

#include "museum/data/content/TaskRecords.h"

namespace Vantorel::Museum {

// The state of all tasks. Code outside this folder uses TaskManager instead. The only exception is
// RoomDefinition, which reads isFastForwarding.
struct TaskLists {
  // In the order of completion; a task that was completed twice is listed twice.
  std::vector<TaskId> CompletedTasks;
  std::unordered_set<TaskId> completedTaskIds;
  std::vector<TaskDefinition> AvailableTasks;
  std::vector<TaskDefinition> QueuedAutoCompleteTasks;
  bool awaitingIdleTrigger = false;
  bool isFastForwarding = false;  // while it is true, WriteTaskGroupsToScriptVariables does nothing

  bool AreComplete(const std::vector<TaskId>& taskIds) const;
  void MarkComplete(TaskId taskId);
  bool IsAvailable(TaskId taskId) const;
  void Enqueue(const TaskDefinition& task);
  void RemoveFromQueue(TaskId taskId);

  // Updates the script variables that list the active and the completed task groups.
  void WriteTaskGroupsToScriptVariables() const;
};

}  // namespace Vantorel::Museum
