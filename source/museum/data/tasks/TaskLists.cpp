/*
 * Keeps the completed, available and queued tasks consistent and publishes the state of task
 * groups to scripts. Completion is held in a vector that keeps the order and in a set for lookup,
 * so the two must change together, as they do in MarkComplete. The group variables are rebuilt
 * from scratch by WriteTaskGroupsToScriptVariables, which a caller has to run after it has changed
 * the lists.
 */
#include "museum/data/tasks/TaskLists.h"

#include "museum/data/content/RenoDatabase.h"
#include "museum/data/variables/GlobalVariables.h"

namespace Vantorel::Museum {
namespace {

bool ContainsTask(const std::vector<TaskDefinition>& tasks, TaskId taskId) {
  return std::ranges::count(tasks, taskId, &TaskDefinition::TaskId) > 0;
}

void RemoveTask(std::vector<TaskDefinition>& tasks, TaskId taskId) {
  std::erase_if(tasks, [&](const TaskDefinition& task) { return task.TaskId == taskId; });
}

void SetListVariable(const std::string& name, const std::vector<std::string>& ids) {
  GlobalVariables::SetList(name, ids);
  GlobalVariables::SetVariable(name + ".Count", std::to_string(ids.size()));
}

}  // namespace

bool TaskLists::AreComplete(const std::vector<TaskId>& taskIds) const {
  return std::ranges::all_of(taskIds, [this](TaskId id) { return completedTaskIds.contains(id); });
}

void TaskLists::MarkComplete(TaskId taskId) {
  CompletedTasks.push_back(taskId);
  completedTaskIds.insert(taskId);
  RemoveTask(AvailableTasks, taskId);
  RemoveFromQueue(taskId);
}

bool TaskLists::IsAvailable(TaskId taskId) const {
  return ContainsTask(AvailableTasks, taskId);
}

// A task that is already queued keeps its place and is not added again.
void TaskLists::Enqueue(const TaskDefinition& task) {
  if (!ContainsTask(QueuedAutoCompleteTasks, task.TaskId)) QueuedAutoCompleteTasks.push_back(task);
}

void TaskLists::RemoveFromQueue(TaskId taskId) {
  RemoveTask(QueuedAutoCompleteTasks, taskId);
}

void TaskLists::WriteTaskGroupsToScriptVariables() const {
  if (isFastForwarding) return;
  std::vector<std::string> activeGroups, activeSideGroups, completedGroups;
  // Adds one entry per available task, so two available tasks of group 7 give "7" twice.
  for (const TaskDefinition& task : AvailableTasks) activeGroups.push_back(std::to_string(task.TaskGroupId));
  for (const auto& [id, group] : RenoDatabase::Rows<TaskGroupDefinition>()) {
    // AreComplete is true for an empty list, so a group without tasks would otherwise be listed as
    // completed.
    if (group.TaskIds.empty()) continue;
    const std::string name = std::to_string(id);
    if (AreComplete(group.TaskIds)) completedGroups.push_back(name);
    if (!group.IsMainStoryline && std::ranges::count(activeGroups, name) > 0)
      activeSideGroups.push_back(name);
  }
  SetListVariable("Tasks.ActiveGroups", activeGroups);
  SetListVariable("Tasks.ActiveSideGroups", activeSideGroups);
  SetListVariable("Tasks.CompletedGroups", completedGroups);
}

}  // namespace Vantorel::Museum
