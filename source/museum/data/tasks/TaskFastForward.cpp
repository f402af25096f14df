// The functions of TaskManager that make several tasks available or complete them together: when the game is
// loaded, when a script begins a task group, or when a developer skips to a task.

#include "museum/data/MetagameSettings.h"
#include "museum/data/account/PlayerService.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/data/content/UpgradeGroups.h"
#include "museum/data/save/Progression.h"
#include "museum/data/tasks/Storyteller.h"
#include "museum/data/tasks/TaskLists.h"
#include "museum/data/tasks/TaskManager.h"
#include "museum/data/tasks/TaskRunner.h"
#include "ui/VtUserInterface.h"
#include "utils/CoroutineDirector.h"

namespace Vantorel::Museum {

using namespace Engine;
using Zelbrook::Utils::CoroutineDirector;

namespace {

const TaskDefinition* FindIncompleteTask(TaskId taskId) {
  return TaskManager::TaskComplete(taskId) ? nullptr : RenoDatabase::TaskDefinition(taskId);
}

void CompleteWithoutPlaying(TaskDefinition task) {
  constexpr int kEndOfScript = -1;
  Story().ExecuteSequenceImmediate(task.SequenceId, /*startIndex=*/0, kEndOfScript);
  TaskManager::CompleteTask(task, /*isStorySkipped=*/true);
}

bool LeadsToEndThroughIncompleteTasks(const TaskDefinition& task) {
  std::unordered_set<TaskId> visited;
  std::vector<const TaskDefinition*> toVisit{&task};
  while (!toVisit.empty()) {
    const std::vector<TaskId>& children = toVisit.back()->ChildTaskIds;
    toVisit.pop_back();
    const bool isEndOfStory = children.empty();
    if (isEndOfStory) return true;
    for (const TaskId id : children) {
      const TaskDefinition* child = FindIncompleteTask(id);
      if (child && visited.insert(id).second) toVisit.push_back(child);
    }
  }
  return false;
}

// Returns whether an update has inserted the task into a part of the story that the player has already
// completed.
bool CheckNewTask(const TaskDefinition& task) {
  return !LeadsToEndThroughIncompleteTasks(task);
}

// Completes the tasks that an update has inserted into a part of the story that the player has already
// completed, and removes them from the list.
void CompleteTasksWithCompletedChildrenRecursively(std::vector<TaskDefinition>& tasks) {
  const auto hasCompletedChild = [](const TaskDefinition& task) {
    return std::ranges::any_of(task.ChildTaskIds, TaskManager::TaskComplete);
  };
  while (true) {
    const auto found = std::ranges::find_if(tasks, hasCompletedChild);
    if (found == tasks.end()) return;
    if (!TaskManager::TaskComplete(found->TaskId)) CompleteWithoutPlaying(*found);
    tasks.erase(found);
  }
}

// Returns the incomplete tasks that must be completed before this one. Each task comes after its own parents.
// If a task has several parents, the branch of its last parent comes first.
std::vector<TaskId> IncompleteTasksBefore(TaskId taskId) {
  struct StackEntry {
    const TaskDefinition* task;
    size_t unvisitedParents;
  };
  std::vector<TaskId> parentsBeforeChildren;
  std::unordered_set<TaskId> visited;
  std::vector<StackEntry> depthFirstStack;
  const auto visit = [&](TaskId id) {
    const TaskDefinition* task = FindIncompleteTask(id);
    if (task && visited.insert(id).second) depthFirstStack.push_back({task, task->Parents.size()});
  };
  visit(taskId);
  while (!depthFirstStack.empty()) {
    auto& [task, unvisitedParents] = depthFirstStack.back();
    if (unvisitedParents > 0) {
      visit(task->Parents[--unvisitedParents]);
    } else {
      parentsBeforeChildren.push_back(task->TaskId);
      depthFirstStack.pop_back();
    }
  }
  std::erase(parentsBeforeChildren, taskId);
  return parentsBeforeChildren;
}

// Completes the tasks without playing them. The game is saved and the script variables of the task groups are
// updated only once, after the last task.
void CompleteAllWithoutPlaying(const std::vector<TaskId>& taskIds) {
  auto& lists = Shared<TaskLists>();
  lists.isFastForwarding = true;
  Progression::SaveOnceAfter([&] {
    for (const TaskId id : taskIds) {
      if (const TaskDefinition* task = FindIncompleteTask(id)) CompleteWithoutPlaying(*task);
    }
  });
  lists.isFastForwarding = false;
  lists.WriteTaskGroupsToScriptVariables();
}

void StopStoryAndRemoveFurniture() {
  TaskRunner::AbandonAllTasks();
  Story().StopAll();
  if (auto* ui = Zelbrook::Vtui::VtUserInterface::Instance()) ui->Clear();
  Story().RemoveAllFurniture();
}

void RebuildMuseumFromOriginalContent() {
  RenoDatabase::Reset();
  FindUpgradeGroups(MetagameSettings::Current().explicitUpgradeObjectGroups);
  Story().ResetFurnishing();
}

void MakeFirstTasksAvailable() {
  for (const TaskDefinition& task : RenoDatabase::AllTaskDefinitions()) {
    const bool isFirstTask = task.Parents.empty();
    if (isFirstTask) TaskManager::SetTaskAvailable(task, /*isStorySkipped=*/false);
  }
}

void ReportTaskGroupBegin(const TaskGroupDefinition& group) {
  PlayerService::LogEvent("tasks_begin_group", {.f1 = {"task_group_id", group.TaskGroupId}});
}

// Plays a task that begins by itself. The task is completed without playing it if its scripts are skipped, or
// if the player has already completed later tasks.
Routine PlayOrSkipAutomaticTask(TaskDefinition task, bool skipScripts) {
  if (skipScripts || CheckNewTask(task)) {
    CompleteWithoutPlaying(std::move(task));
  } else {
    co_await TaskRunner::ExecuteTask(std::move(task));
  }
}

// Returns the task if it can begin now, and otherwise null. A task can begin if it is neither completed nor
// running, and if all its parents (the tasks before it) are complete.
const TaskDefinition* FindTaskThatCanBegin(TaskId id) {
  const TaskDefinition* task = FindIncompleteTask(id);
  const bool areParentsComplete = task && Shared<TaskLists>().AreComplete(task->Parents);
  // A running task is not complete yet, but it must not begin a second time.
  return areParentsComplete && !TaskRunner::IsRunning(id) ? task : nullptr;
}

void OfferToPlayer(std::vector<TaskDefinition> tasks) {
  CompleteTasksWithCompletedChildrenRecursively(tasks);
  for (const TaskDefinition& task : tasks) TaskManager::SetTaskAvailable(task, /*isStorySkipped=*/false);
}

}  // namespace

Routine TaskManager::BeginTaskGroup(TaskGroupDefinition taskGroup, bool) {
  co_await UnlockAvailableTasks(RenoDatabase::AllTaskDefinitionKeys(), /*playAutoTasks=*/true,
                                /*skipScripts=*/false);
  ReportTaskGroupBegin(taskGroup);
}

void TaskManager::BeginTaskGroupImmediate(const TaskGroupDefinition& taskGroup) {
  CoroutineDirector::StartCoroutine(UnlockAvailableTasks(RenoDatabase::AllTaskDefinitionKeys(),
                                                         /*playAutoTasks=*/true, /*skipScripts=*/true));
  ReportTaskGroupBegin(taskGroup);
}

Routine TaskManager::UnlockAvailableTasks(std::vector<TaskId> taskIds, bool playAutoTasks, bool skipScripts) {
  RenoDatabase::CheckTaskTreeValidity();
  Shared<TaskLists>().WriteTaskGroupsToScriptVariables();  // also needed if no task becomes available
  std::vector<TaskDefinition> tasksForPlayer;
  for (const TaskId id : taskIds) {
    const TaskDefinition* task = FindTaskThatCanBegin(id);
    if (!task) continue;
    if (playAutoTasks && task->AutoPlay()) {
      co_await PlayOrSkipAutomaticTask(*task, skipScripts);
    } else {
      tasksForPlayer.push_back(*task);
    }
  }
  OfferToPlayer(std::move(tasksForPlayer));
}

void TaskManager::FastForwardToTask(TaskId toTaskId, int subStep, bool executeFinalTask,
                                    bool fastForwardFinalTask) {
  const TaskDefinition* target =
      RenoDatabase::TaskDefinition(toTaskId, "when trying to fast-forward to the specified task");
  if (!target) return;
  RenoDatabase::CheckTaskTreeValidity();
  Story().EndAllChatters();
  CompleteAllWithoutPlaying(IncompleteTasksBefore(toTaskId));
  if (executeFinalTask && fastForwardFinalTask) {
    CompleteWithoutPlaying(*target);
    CoroutineDirector::StartCoroutine(CheckTaskQueue());
  } else if (executeFinalTask) {
    CoroutineDirector::StartCoroutine(TaskRunner::ExecuteTaskWithPartialFastForward(*target, subStep));
  }
  Story().ResumeChatters();
  Story().UpdateAvailableChatterScripts();
}

void TaskManager::ResetAllAndFastForwardToTask(TaskId taskId) {
  Story().RemoveWallpapersAndFloorings();
  Reset();
  StopStoryAndRemoveFurniture();
  RebuildMuseumFromOriginalContent();
  MakeFirstTasksAvailable();
  FastForwardToTask(taskId, /*subStep=*/0, /*executeFinalTask=*/true, /*fastForwardFinalTask=*/false);
}

}  // namespace Vantorel::Museum
