#pragma once

#include <unordered_set>

#include "museum/data/content/TaskRecords.h"

namespace Vantorel::Museum {

// Where each task stands. The TaskManager tells the other folders; only rooms look here, whether tasks are
// being fast-forwarded.
struct TaskLists {
  std::vector<TaskId> CompletedTasks;  // in order, and twice what was completed twice
  std::unordered_set<TaskId> isComplete;
  std::vector<TaskDefinition> AvailableTasks;
  std::vector<TaskDefinition> QueuedAutoCompleteTasks;
  bool awaitingIdleTrigger = false;
  bool isFastForwarding = false;  // the groups' variables wait for its end

  bool AreComplete(const std::vector<TaskId>& taskIds) const;
  void MarkComplete(TaskId taskId);
  bool IsAvailable(TaskId taskId) const;
  void Enqueue(const TaskDefinition& task);
  void Dequeue(TaskId taskId);

  // Tells the scripts which task groups are under way and which are done.
  void PublishGroups() const;
};

}  // namespace Vantorel::Museum
