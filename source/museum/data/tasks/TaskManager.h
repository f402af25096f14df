#pragma once

#include <source_location>

#include "engine/base/Event.h"
#include "engine/routines/Routine.h"
#include "museum/data/content/TaskRecords.h"

namespace Vantorel::Museum {

// The player's way through the tasks: which are complete, which are open, and which wait to play by
// themselves. A task opens when all its parents are complete. TaskLife.h tells how one is played.
//
// Scripts see the lists "Tasks.Completed" and "Tasks.Available", and the lists "Tasks.ActiveGroups",
// "Tasks.ActiveSideGroups" and "Tasks.CompletedGroups", each with a ".Count".
class TaskManager {
 public:
  using Place = std::source_location;
  using TaskEvent = Engine::Event<const TaskDefinition&, bool /*fromFastForward*/>;

  static constexpr char GAME_COMPLETED_KEY[] = "Game_Completed";
  static constexpr int gameVersion2Complete = 1;

  static bool TaskComplete(TaskId taskId);
  static int CompletedTaskCount();
  // In the order in which they opened, with the automatic ones that wait.
  static const std::vector<TaskDefinition>& AvailableTasks();
  // Those that the task list shows.
  static int GetAvailableTaskCount();
  static bool HasQueuedTasks();

  static std::vector<TaskId> GetCompletedTaskIds();
  static std::vector<TaskId> GetQueuedAutoCompleteTaskIds();
  static std::vector<TaskId> GetAvailableTaskIds();

  // The share of its tasks that are complete, 0..1.
  static float GetRewardTaskGroupProgress(const RewardTaskGroupDefinition& rewardTaskGroup);
  static float GetRewardTaskGroupProgress(int taskGroupId);
  static std::vector<MilestoneDefinition> PassedMilestones(const RewardTaskGroupDefinition& rewardTaskGroup);

  // Before and after it is listed.
  static TaskEvent& TaskBecameAvailable();
  static TaskEvent& LateTaskBecameAvailable();
  static Engine::Event<const TaskDefinition&>& TaskStarted();
  static TaskEvent& TaskCompleted();

  static void SetTaskAvailable(TaskId taskId, bool fromFastForward, Place place = Place::current());
  static void SetTaskAvailable(TaskDefinition task, bool fromFastForward);
  static void StartTask(const TaskDefinition& task);
  // Opens the children that waited only for this one, and saves.
  static void CompleteTask(TaskId taskId, bool fromFastForward, Place place = Place::current());
  static void CompleteTask(TaskDefinition task, bool fromFastForward);

  static void SetSaveState(const std::vector<TaskId>& completedTasks,
                           const std::vector<TaskId>& queuedAutoCompleteTasks);
  static void Reset();

  // Plays the first task of the queue, whose end checks again.
  static Engine::Routine CheckTaskQueue();
  // The next check that finds the queue empty tells the bridge that the game is loaded and idle.
  static void EnqueueIdleTrigger();

  // Opens every task whose parents are complete and plays the automatic ones among them; the group only names
  // the report.
  static Engine::Routine BeginTaskGroup(TaskGroupDefinition taskGroup, bool isFirstRun);
  static void BeginTaskGroupImmediate(const TaskGroupDefinition& taskGroup);
  static Engine::Routine UnlockAvailableTasks(std::vector<TaskId> taskIds, bool executeFreeTasks,
                                              bool fastForwardSequences);

  // For developers. Completes at once all that leads to the task. That one is then left open, completed at
  // once too, or played from its item `subStep` on.
  static void FastForwardToTask(TaskId toTaskId, int subStep, bool executeFinalTask,
                                bool fastForwardFinalTask);
  static void ResetAllAndFastForwardToTask(TaskId taskId);
  // The screens answer their own questions.
  static bool& AutomateAllInteraction();

  // Spare: nothing calls these at present.
  // Marks them all as reached, without their rewards.
  static void DetectMilestones();
};

}  // namespace Vantorel::Museum
