#pragma once

#include <unordered_set>

#include "museum/data/content/TaskRecords.h"

namespace Vantorel::Museum {

// Where each task stands. Only this folder uses it; all others ask the TaskManager.
struct TaskLists {
  std::vector<int> CompletedTasks;  // in order, and twice what was completed twice
  std::unordered_set<int> isComplete;
  std::vector<TaskDefinition> AvailableTasks;
  std::vector<TaskDefinition> QueuedAutoCompleteTasks;
  bool awaitingIdleTrigger = false;
  bool isFastForwarding = false;  // the groups' variables wait for its end

  bool AreComplete(const std::vector<int>& taskIds) const;
  void MarkComplete(int taskId);
  bool IsAvailable(int taskId) const;
  void Enqueue(const TaskDefinition& task);
  void Dequeue(int taskId);

  // Tells the scripts which task groups are under way and which are done.
  void PublishGroups() const;
};

}  // namespace Vantorel::Museum
