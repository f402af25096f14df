#pragma once

#include "engine/routines/Routine.h"
#include "museum/data/content/TaskRecords.h"

namespace Vantorel::Museum {

// The life of a task:
//
//   available   its parents are complete; an automatic one waits in the queue
//   paid        TryPay has taken its price, and opened a Deal
//   running     its sequence plays, perhaps with a level in the middle
//   completed   the deal ends, its children open, its milestones pay, and all of that is one save
//   over        its screens have closed and the museum is back: the next task of the queue begins
//
// Until it is completed every save shows it open, its price unspent and the museum as it was. So whenever the
// game is killed, the player has either the stars or what they were spent on.
class TaskLife {
 public:
  // False when the player can't afford it. What is paid already costs nothing more.
  static bool TryPay(const TaskDefinition& task);

  // Plays it, paid or not, and then the tasks that wait. Stopping this routine does not stop the task.
  static Engine::Routine ExecuteTask(TaskDefinition task);
  // For developers: with that many items of its sequence applied at once.
  static Engine::Routine ExecuteTaskWithPartialFastForward(TaskDefinition task, int numItemsToFastForward);

  static bool IsRunning(TaskId taskId);
  // For a story that begins anew: what is paid or running is never completed.
  static void AbandonAll();
  static Engine::Routine CheckMilestones(TaskDefinition task);
  static const TaskDefinition& LastExecutedTask();
};

}  // namespace Vantorel::Museum
