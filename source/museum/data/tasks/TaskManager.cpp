/*
 * Moves tasks from available to completed and tells the rest of the game about it through events,
 * script variables, analytics and a save. The state itself is in the shared TaskLists, and the
 * handlers are in the shared TaskEvents. CompleteTask drives the story: it stores the completion,
 * opens the children whose parents are now all complete through SetTaskAvailable, and saves last.
 * SetSaveState instead fills the lists from saved ids without raising events, and expects Reset to
 * have run if older state must not remain.
 */
#include "museum/data/tasks/TaskManager.h"

#include "engine/files/Preferences.h"
#include "game-bridge/RenovationGameApi.h"
#include "museum/data/MetagameSettings.h"
#include "museum/data/account/PlayerService.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/data/save/Progression.h"
#include "museum/data/tasks/TaskLists.h"
#include "museum/data/variables/GlobalVariables.h"
#include "services/device/Notifications.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace RenovationGame;

namespace {

constexpr char kCompletedTasksVariable[] = "Tasks.Completed", kAvailableTasksVariable[] = "Tasks.Available";

// Kept apart from TaskLists, so Reset, which replaces that whole object, leaves the handlers and
// automateAllInteraction as they are.
struct TaskEvents {
  TaskManager::TaskEvent becameAvailable, lateBecameAvailable, completed;
  Event<const TaskDefinition&> started;
  bool automateAllInteraction = false;
};

std::vector<TaskId> IdsOf(const std::vector<TaskDefinition>& tasks) {
  std::vector<TaskId> ids;
  for (const TaskDefinition& task : tasks) ids.push_back(task.TaskId);
  return ids;
}

// The public methods take the caller as a default argument, which is evaluated where they are
// called. So the text given to RenoDatabase names the code that asked for the task, not this
// function.
const TaskDefinition* FindRequestedTask(TaskId taskId, const char* operation, std::source_location caller) {
  const std::string source = Zelbrook::Utils::Log::PathToTag(caller.file_name(), caller.line());
  return RenoDatabase::TaskDefinition(
      taskId, fmt::format("Requested from the task manager ({}) from source {}", operation, source));
}

void ReportCompletion(TaskId taskId) {
  const auto balanceOf = [](CurrencyType type) {
    const Currency* currency = RenovationGameApi::Metagame().TryGetCurrency(type);
    // Reports -1 for a currency that doesn't exist, to keep it distinct from a balance of 0.
    return currency ? currency->CurrentBalance() : -1;
  };
  PlayerService::LogEvent("tasks_complete", {.f1 = {"task_id", taskId.number},
                                             .f2 = {"balance_coin", balanceOf(CurrencyType::PrimaryCurrency)},
                                             .f3 = {"balance_energy", balanceOf(CurrencyType::LivesOrEnergy)},
                                             .f4 = {"balance_star", balanceOf(CurrencyType::Progression)}});
}

void EndGame() {
  RenovationGameApi::Metagame().SignalGameFinished();
  ReportInformation("End of game reached.");
  if (auto* notifications = SharedObjectIfCreated<Services::Notifications>()) notifications->CancelAll();
  Preferences::SetInt(TaskManager::GAME_COMPLETED_KEY, TaskManager::gameVersion2Complete);
}

// The lists change before the event is raised, so handlers already see the task as complete and no
// longer available. Its children are not open yet at that point, and the script variables for
// groups are written only afterwards.
void StoreAndAnnounceCompletion(const TaskDefinition& task, bool isStorySkipped) {
  Shared<TaskLists>().MarkComplete(task.TaskId);
  GlobalVariables::AddToList(kCompletedTasksVariable, fmt::to_string(task.TaskId));
  GlobalVariables::RemoveFromList(kAvailableTasksVariable, fmt::to_string(task.TaskId));
  TaskManager::TaskCompleted().Raise(task, isStorySkipped);
  Shared<TaskLists>().WriteTaskGroupsToScriptVariables();
  RenoDatabase::CheckTaskTreeValidity();
}

// Makes each child task available if all its parents are complete.
void MakeChildTasksAvailable(const TaskDefinition& completedTask, bool isStorySkipped) {
  // Relies on the completed task being marked already. With parents A and B, completing A does
  // nothing for the child, because B is still missing; completing B then opens it.
  for (const TaskId childId : completedTask.ChildTaskIds) {
    const TaskDefinition* child = RenoDatabase::TaskDefinition(childId);
    if (child && Shared<TaskLists>().AreComplete(child->Parents))
      TaskManager::SetTaskAvailable(*child, isStorySkipped);
  }
}

}  // namespace

bool TaskManager::TaskComplete(TaskId taskToCheck) {
  return Shared<TaskLists>().completedTaskIds.contains(taskToCheck);
}

// Counts entries of the vector, so a task that was completed twice counts twice here.
int TaskManager::CompletedTaskCount() {
  return static_cast<int>(Shared<TaskLists>().CompletedTasks.size());
}

const std::vector<TaskDefinition>& TaskManager::AvailableTasks() {
  return Shared<TaskLists>().AvailableTasks;
}

int TaskManager::GetAvailableTaskCount() {
  const std::vector<std::string>& filter = MetagameSettings::Current().LevelUnlockCurrencyFilter;
  return static_cast<int>(std::ranges::count_if(AvailableTasks(), [&](const TaskDefinition& task) {
    // Automatic tasks are left out, and an empty filter accepts every currency.
    return !task.AutoPlay() && (filter.empty() || std::ranges::count(filter, task.CostCurrency) > 0);
  }));
}

bool TaskManager::HasQueuedTasks() {
  return !Shared<TaskLists>().QueuedAutoCompleteTasks.empty();
}

std::vector<TaskId> TaskManager::GetCompletedTaskIds() {
  return Shared<TaskLists>().CompletedTasks;
}

std::vector<TaskId> TaskManager::GetQueuedAutoCompleteTaskIds() {
  return IdsOf(Shared<TaskLists>().QueuedAutoCompleteTasks);
}

std::vector<TaskId> TaskManager::GetAvailableTaskIds() {
  return IdsOf(AvailableTasks());
}

// Weighs by tasks, not by groups: if a group of 2 tasks is complete and one of 8 is untouched, the
// result is 2 / 10 = 0.2, not 0.5. Unknown group ids are skipped, and without any tasks the result
// is 0 instead of a division by zero.
float TaskManager::GetRewardTaskGroupProgress(const RewardTaskGroupDefinition& rewardTaskGroup) {
  size_t all = 0, complete = 0;
  for (const int id : rewardTaskGroup.TaskGroups) {
    const TaskGroupDefinition* group = RenoDatabase::TaskGroup(id);
    if (!group) continue;
    all += group->TaskIds.size();
    complete += std::ranges::count_if(group->TaskIds, TaskComplete);
  }
  return all == 0 ? 0 : static_cast<float>(complete) / static_cast<float>(all);
}

float TaskManager::GetRewardTaskGroupProgress(int taskGroupId) {
  const RewardTaskGroupDefinition* group = RenoDatabase::RewardTaskGroup(taskGroupId);
  return group ? GetRewardTaskGroupProgress(*group) : 0;
}

std::vector<MilestoneDefinition> TaskManager::PassedMilestones(
    const RewardTaskGroupDefinition& rewardTaskGroup) {
  std::vector<MilestoneDefinition> passed = rewardTaskGroup.Milestones;
  // The progress is calculated once, in the capture, not for each milestone. A trigger equal to
  // the progress counts as passed: 3 of 6 tasks reach a trigger of 0.5. Milestones passed long ago
  // are returned too, not only the new ones.
  std::erase_if(passed, [progress = GetRewardTaskGroupProgress(rewardTaskGroup)](const auto& milestone) {
    return milestone.GroupCompletionTrigger > progress;
  });
  return passed;
}

void TaskManager::DetectMilestones() {
  // A trigger of 0 is passed at progress 0, so without this return such a milestone would be
  // marked before any task is complete.
  if (CompletedTaskCount() == 0) return ReportWarning("No completed tasks");
  for (const RewardTaskGroupDefinition& group : RenoDatabase::AllRewardTaskGroups()) {
    for (const auto& milestone : PassedMilestones(group))
      Progression::SetMilestoneReached(milestone.MilestoneId);
  }
}

TaskManager::TaskEvent& TaskManager::TaskBecameAvailable() {
  return Shared<TaskEvents>().becameAvailable;
}

TaskManager::TaskEvent& TaskManager::LateTaskBecameAvailable() {
  return Shared<TaskEvents>().lateBecameAvailable;
}

Event<const TaskDefinition&>& TaskManager::TaskStarted() {
  return Shared<TaskEvents>().started;
}

TaskManager::TaskEvent& TaskManager::TaskCompleted() {
  return Shared<TaskEvents>().completed;
}

bool& TaskManager::AutomateAllInteraction() {
  return Shared<TaskEvents>().automateAllInteraction;
}

void TaskManager::SetTaskAvailable(TaskId taskId, bool isStorySkipped, std::source_location caller) {
  if (const auto* task = FindRequestedTask(taskId, "SetTaskAvailable", caller))
    SetTaskAvailable(*task, isStorySkipped);
}

void TaskManager::SetTaskAvailable(TaskDefinition task, bool isStorySkipped) {
  // Makes repeated calls harmless: a task that is already listed or complete raises no events and
  // is not added twice.
  if (Shared<TaskLists>().IsAvailable(task.TaskId) || TaskComplete(task.TaskId)) return;
  // An automatic task goes into both the queue and AvailableTasks; MarkComplete later removes it
  // from both. Handlers of TaskBecameAvailable find it in the queue already, though not yet in
  // AvailableTasks.
  if (task.AutoPlay()) Shared<TaskLists>().Enqueue(task);
  TaskBecameAvailable().Raise(task, isStorySkipped);
  Shared<TaskLists>().AvailableTasks.push_back(task);
  LateTaskBecameAvailable().Raise(task, isStorySkipped);
  GlobalVariables::AddToList(kAvailableTasksVariable, fmt::to_string(task.TaskId));
  Shared<TaskLists>().WriteTaskGroupsToScriptVariables();
  if (!isStorySkipped) PlayerService::LogEvent("tasks_available", {.f1 = {"task_id", task.TaskId.number}});
}

void TaskManager::StartTask(const TaskDefinition& task) {
  TaskStarted().Raise(task);
}

void TaskManager::CompleteTask(TaskId taskId, bool isStorySkipped, std::source_location caller) {
  if (const auto* task = FindRequestedTask(taskId, "CompleteTask", caller))
    CompleteTask(*task, isStorySkipped);
}

// The task is taken by value, so it stays valid even if the caller passed an element of
// AvailableTasks, which MarkComplete erases.
void TaskManager::CompleteTask(TaskDefinition task, bool isStorySkipped) {
  StoreAndAnnounceCompletion(task, isStorySkipped);
  const bool wasTaskPlayed = !isStorySkipped;
  if (wasTaskPlayed) ReportCompletion(task.TaskId);
  // A task without children ends the game, also when the story is skipped.
  const bool isLastTaskOfStory = task.ChildTaskIds.empty();
  if (isLastTaskOfStory) EndGame();
  MakeChildTasksAvailable(task, isStorySkipped);
  // Comes last, so that the completion and the newly available children are in the same save.
  // Skipped tasks pass false for saveRemote.
  Progression::Save(/*saveRemote=*/wasTaskPlayed, /*force=*/false);
}

void TaskManager::SetSaveState(const std::vector<TaskId>& completedTasks,
                               const std::vector<TaskId>& queuedAutoCompleteTasks) {
  // Completed tasks are restored first, because the second loop uses TaskComplete to drop queued
  // ids that are also completed. Ids that RenoDatabase doesn't know are ignored in both loops.
  for (const TaskId id : completedTasks) {
    if (!RenoDatabase::TaskDefinition(id)) continue;
    Shared<TaskLists>().MarkComplete(id);
    GlobalVariables::AddToList(kCompletedTasksVariable, fmt::to_string(id));
  }
  for (const TaskId id : queuedAutoCompleteTasks) {
    const TaskDefinition* task = RenoDatabase::TaskDefinition(id);
    if (!task || TaskComplete(id)) continue;
    // The saved id may belong to a task that isn't automatic. Such a task must not start by
    // itself, so it is offered to the player in AvailableTasks.
    if (task->AutoPlay()) {
      Shared<TaskLists>().Enqueue(*task);
    } else if (!Shared<TaskLists>().IsAvailable(id)) {
      Shared<TaskLists>().AvailableTasks.push_back(*task);
    }
  }
}

void TaskManager::Reset() {
  // The right side is built before the assignment, so the old awaitingIdleTrigger is still
  // readable and a pending idle signal survives. Every other member returns to its default,
  // including isFastForwarding.
  Shared<TaskLists>() = {.awaitingIdleTrigger = Shared<TaskLists>().awaitingIdleTrigger};
  GlobalVariables::ClearList(kCompletedTasksVariable);
  GlobalVariables::ClearList(kAvailableTasksVariable);
}

// CheckTaskQueue clears the flag when it sends the signal, so several calls before that lead to
// one signal.
void TaskManager::EnqueueIdleTrigger() {
  Shared<TaskLists>().awaitingIdleTrigger = true;
}

}  // namespace Vantorel::Museum
