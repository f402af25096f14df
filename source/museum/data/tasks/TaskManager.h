#pragma once

#include <source_location>

#include "engine/base/Event.h"
#include "engine/routines/Routine.h"
#include "museum/data/content/TaskRecords.h"

namespace Vantorel::Museum {

// Stores which tasks are completed, which are available, and the queue of automatic tasks. Automatic tasks
// start by themselves, one after another. A task becomes available when all its parents are complete.
// TaskRunner plays the tasks.
//
// Scripts can use the lists "Tasks.Completed" and "Tasks.Available", which contain task ids. The lists
// "Tasks.ActiveGroups", "Tasks.ActiveSideGroups" and "Tasks.CompletedGroups" contain ids of task groups. The
// variables "Tasks.ActiveSideGroups.Count" and "Tasks.CompletedGroups.Count" contain the lengths of these
// lists. "Tasks.ActiveGroups.Count" is the number of available tasks, not of groups.
class TaskManager {
 public:
  using TaskEvent = Engine::Event<const TaskDefinition&, bool /*isStorySkipped*/>;

  static constexpr char GAME_COMPLETED_KEY[] = "Game_Completed";
  static constexpr int gameVersion2Complete = 1;

  static bool TaskComplete(TaskId taskToCheck);
  static int CompletedTaskCount();
  // In the order in which they became available. Can include automatic tasks that are waiting in the queue.
  static const std::vector<TaskDefinition>& AvailableTasks();
  // Returns the number of available tasks that the task list shows.
  static int GetAvailableTaskCount();
  static bool HasQueuedTasks();

  static std::vector<TaskId> GetCompletedTaskIds();
  static std::vector<TaskId> GetQueuedAutoCompleteTaskIds();
  static std::vector<TaskId> GetAvailableTaskIds();

  // Returns the fraction of the group's tasks that are complete, from 0 to 1.
  static float GetRewardTaskGroupProgress(const RewardTaskGroupDefinition& rewardTaskGroup);
  static float GetRewardTaskGroupProgress(int taskGroupId);
  static std::vector<MilestoneDefinition> PassedMilestones(const RewardTaskGroupDefinition& rewardTaskGroup);

  // Raised before a task is added to AvailableTasks.
  static TaskEvent& TaskBecameAvailable();
  // Raised after a task was added to AvailableTasks.
  static TaskEvent& LateTaskBecameAvailable();
  static Engine::Event<const TaskDefinition&>& TaskStarted();
  static TaskEvent& TaskCompleted();

  static void SetTaskAvailable(TaskId taskId, bool isStorySkipped,
                               std::source_location caller = std::source_location::current());
  static void SetTaskAvailable(TaskDefinition task, bool isStorySkipped);
  static void StartTask(const TaskDefinition& task);
  // Completes the task and saves the game. Also makes each of its child tasks available if all parents of
  // that child are complete.
  static void CompleteTask(TaskId taskId, bool isStorySkipped,
                           std::source_location caller = std::source_location::current());
  static void CompleteTask(TaskDefinition task, bool isStorySkipped);

  static void SetSaveState(const std::vector<TaskId>& completedTasks,
                           const std::vector<TaskId>& queuedAutoCompleteTasks);
  static void Reset();

  // Plays the first task in the queue. After each task, TaskRunner calls this again for the next one.
  static Engine::Routine CheckTaskQueue();
  // Makes CheckTaskQueue tell the hidden-object game that the museum is loaded and idle, once the queue is
  // empty.
  static void EnqueueIdleTrigger();

  // Finds the tasks that can begin now, in any task group. Plays the automatic tasks, and makes the other
  // tasks available to the player. `taskGroup` is only reported to analytics.
  static Engine::Routine BeginTaskGroup(TaskGroupDefinition taskGroup, bool isFirstRun);
  static void BeginTaskGroupImmediate(const TaskGroupDefinition& taskGroup);
  static Engine::Routine UnlockAvailableTasks(std::vector<TaskId> taskIds, bool playAutoTasks,
                                              bool skipScripts);

  // For developers. Jumps to a task: completes all earlier tasks without playing them. The task itself is
  // - not started, if executeFinalTask is false;
  // - completed without playing it, if executeFinalTask and fastForwardFinalTask are true;
  // - played from step `subStep` of its script (0 is the first step), if only executeFinalTask is true.
  static void FastForwardToTask(TaskId toTaskId, int subStep, bool executeFinalTask,
                                bool fastForwardFinalTask);
  static void ResetAllAndFastForwardToTask(TaskId taskId);
  // If true, the story plays automatically: its screens don't wait for the player.
  static bool& AutomateAllInteraction();

  // Marks all milestones up to the present progress as reached, without giving their rewards. Spare: not
  // called by the game, but code outside this repository may use this function.
  static void DetectMilestones();
};

}  // namespace Vantorel::Museum
