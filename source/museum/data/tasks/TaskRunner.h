#pragma once

#include "engine/routines/Routine.h"
#include "museum/data/content/TaskRecords.h"

namespace Vantorel::Museum {

// Lets the player pay for tasks, and plays them. A task goes through these states:
//
//   available   All its parents are complete. If the task is automatic, it waits in a queue.
//   paid        TryPay has taken the price and begun a purchase (see PurchaseInProgress.h).
//   running     The task's script is playing. The script can include a level.
//   completed   The purchase has ended, the child tasks are available, and the player has the rewards for
//               milestones. All this is saved together.
//   finished    The task's screens are closed and the museum is visible. The next task in the queue starts.
//
// Until the task is completed, each save contains it as available, its price as not spent, and the museum as
// it was before. So if the game is killed during the task, the player still has the stars that the task
// costs.
class TaskRunner {
 public:
  // Returns false if the player can't afford the task. A task that is already paid costs nothing more.
  static bool TryPay(const TaskDefinition& task);

  // Plays the task, whether it is paid or not, and then the tasks in the queue. If this routine is stopped,
  // the task continues.
  static Engine::Routine ExecuteTask(TaskDefinition task);
  // For developers: applies the first items of the task's script at once, and plays the rest.
  static Engine::Routine ExecuteTaskWithPartialFastForward(TaskDefinition task, int scriptItemsToSkip);

  static bool IsRunning(TaskId taskId);
  // Forgets which tasks the player has paid for and which are running. A script that is still playing can
  // then no longer complete its task. Called when the story is restarted.
  static void AbandonAllTasks();
  static Engine::Routine CheckMilestones(TaskDefinition task);
  static const TaskDefinition& LastExecutedTask();
};

}  // namespace Vantorel::Museum
