// The functions of TaskManager that make several tasks available or complete them together: when the game is
// loaded, when a script begins a task group, or when a developer skips to a task.

#include "museum/data/MetagameSettings.h"
#include "museum/data/account/PlayerService.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/data/content/UpgradeGroups.h"
#include "museum/data/save/Progression.h"
#include "museum/data/tasks/Storyteller.h"
#include "museum/data/tasks/TaskLife.h"
#include "museum/data/tasks/TaskLists.h"
#include "museum/data/tasks/TaskManager.h"
#include "ui/VtUserInterface.h"
#include "utils/CoroutineDirector.h"

namespace Vantorel::Museum {

using namespace Engine;
using Zelbrook::Utils::CoroutineDirector;

namespace {

const TaskDefinition* Incomplete(TaskId taskId) {
  return TaskManager::TaskComplete(taskId) ? nullptr : RenoDatabase::TaskDefinition(taskId);
}

void CompleteAtOnce(TaskDefinition task) {
  Story().ExecuteSequenceImmediate(task.SequenceId, 0, -1);
  TaskManager::CompleteTask(task, true);
}

// Returns whether an update has added the task before tasks that the player has already completed. This is
// the case if no path of incomplete tasks leads from it to the end of the story.
bool CheckNewTask(const TaskDefinition& task) {
  std::unordered_set<TaskId> seen;
  for (std::vector<const TaskDefinition*> open{&task}; !open.empty();) {
    const std::vector<TaskId>& children = open.back()->ChildTaskIds;
    open.pop_back();
    if (children.empty()) return false;
    for (const TaskId id : children) {
      if (Incomplete(id) && seen.insert(id).second) open.push_back(Incomplete(id));
    }
  }
  return true;
}

void CompleteTasksWithCompletedChildrenRecursively(std::vector<TaskDefinition>& tasks) {
  const auto hasCompletedChild = [](const TaskDefinition& task) {
    return std::ranges::any_of(task.ChildTaskIds, TaskManager::TaskComplete);
  };
  while (true) {
    const auto found = std::ranges::find_if(tasks, hasCompletedChild);
    if (found == tasks.end()) return;
    if (!TaskManager::TaskComplete(found->TaskId)) CompleteAtOnce(*found);
    tasks.erase(found);
  }
}

// Returns the incomplete tasks that must be completed before this one. Each task comes after its own parents.
// If a task has several parents, the branch of its last parent comes first.
std::vector<TaskId> WayTo(TaskId taskId) {
  struct Climb {
    const TaskDefinition* task;
    size_t parentsLeft;
  };
  std::vector<TaskId> way;
  std::unordered_set<TaskId> seen;
  std::vector<Climb> climbs;
  const auto climb = [&](TaskId id) {
    const TaskDefinition* task = Incomplete(id);
    if (task && seen.insert(id).second) climbs.push_back({task, task->Parents.size()});
  };
  for (climb(taskId); !climbs.empty();) {
    auto& [task, parentsLeft] = climbs.back();
    if (parentsLeft > 0) {
      climb(task->Parents[--parentsLeft]);
      continue;
    }
    if (task->TaskId != taskId) way.push_back(task->TaskId);
    climbs.pop_back();
  }
  return way;
}

// Completes the tasks without playing them. The game is saved and the script variables of the task groups are
// updated only once, after the last task.
void CompleteAllAtOnce(const std::vector<TaskId>& taskIds) {
  auto& lists = Shared<TaskLists>();
  lists.isFastForwarding = true;
  Progression::CombineSaves([&] {
    for (const TaskId id : taskIds) {
      if (const TaskDefinition* task = Incomplete(id)) CompleteAtOnce(*task);
    }
  });
  lists.isFastForwarding = false;
  lists.PublishGroups();
}

void ReportBeginning(const TaskGroupDefinition& group) {
  PlayerService::LogEvent("tasks_begin_group", {.f1 = {"task_group_id", group.TaskGroupId}});
}

}  // namespace

Routine TaskManager::BeginTaskGroup(TaskGroupDefinition taskGroup, bool) {
  co_await UnlockAvailableTasks(RenoDatabase::AllTaskDefinitionKeys(), true, false);
  ReportBeginning(taskGroup);
}

void TaskManager::BeginTaskGroupImmediate(const TaskGroupDefinition& taskGroup) {
  CoroutineDirector::StartCoroutine(UnlockAvailableTasks(RenoDatabase::AllTaskDefinitionKeys(), true, true));
  ReportBeginning(taskGroup);
}

Routine TaskManager::UnlockAvailableTasks(std::vector<TaskId> taskIds, bool executeFreeTasks,
                                          bool fastForwardSequences) {
  RenoDatabase::CheckTaskTreeValidity();
  Shared<TaskLists>().PublishGroups();  // the script variables must also be set if no task becomes available
  std::vector<TaskDefinition> candidates;
  for (const TaskId id : taskIds) {
    const TaskDefinition* task = Incomplete(id);
    // A task that is running is left out, because its own script may have called this function.
    if (!task || !Shared<TaskLists>().AreComplete(task->Parents) || TaskLife::IsRunning(id)) continue;
    if (!executeFreeTasks || !task->AutoPlay()) {
      candidates.push_back(*task);
    } else if (fastForwardSequences || CheckNewTask(*task)) {
      CompleteAtOnce(*task);
    } else {
      co_await TaskLife::ExecuteTask(*task);
    }
  }
  CompleteTasksWithCompletedChildrenRecursively(candidates);
  for (const TaskDefinition& task : candidates) SetTaskAvailable(task, false);
}

void TaskManager::FastForwardToTask(TaskId toTaskId, int subStep, bool executeFinalTask,
                                    bool fastForwardFinalTask) {
  const TaskDefinition* target =
      RenoDatabase::TaskDefinition(toTaskId, "when trying to fast-forward to the specified task");
  if (!target) return;
  RenoDatabase::CheckTaskTreeValidity();
  Story().EndAllChatters();
  CompleteAllAtOnce(WayTo(toTaskId));
  if (executeFinalTask && fastForwardFinalTask) {
    CompleteAtOnce(*target);
    CoroutineDirector::StartCoroutine(CheckTaskQueue());
  } else if (executeFinalTask) {
    CoroutineDirector::StartCoroutine(TaskLife::ExecuteTaskWithPartialFastForward(*target, subStep));
  }
  Story().ResumeChatters();
  Story().CheckChatters();
}

void TaskManager::ResetAllAndFastForwardToTask(TaskId taskId) {
  Story().ResetCustomFurnishing();
  Reset();
  TaskLife::AbandonAll();
  Story().StopAll();
  if (auto* ui = Zelbrook::Vtui::VtUserInterface::Instance()) ui->Clear();
  Story().ClearWorld();
  RenoDatabase::Reset();
  FindUpgradeGroups(MetagameSettings::Current().explicitUpgradeObjectGroups);
  Story().ResetFurnishing();
  for (const TaskDefinition& task : RenoDatabase::AllTaskDefinitions()) {
    if (task.Parents.empty()) SetTaskAvailable(task, false);
  }
  FastForwardToTask(taskId, 0, true, false);
}

}  // namespace Vantorel::Museum
