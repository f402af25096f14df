#include "museum/data/tasks/TaskRunner.h"

#include "engine/base/MustHold.h"
#include "game-bridge/RenovationGameApi.h"
#include "museum/data/MetagameState.h"
#include "museum/data/balances/BalanceManager.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/data/save/Progression.h"
#include "museum/data/tasks/Storyteller.h"
#include "museum/data/tasks/TaskLists.h"
#include "museum/data/tasks/TaskManager.h"
#include "utils/CoroutineDirector.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace Zelbrook::Utils;
using namespace Zelbrook::Vtui;

namespace {

struct TaskStates {
  std::map<TaskId, PurchaseRef> paid;  // tasks that are paid but have not started yet
  std::map<TaskId, std::weak_ptr<PurchaseRef>> running;
  TaskDefinition lastExecuted;
  bool isWaitingForMuseum = false;
};

TaskStates& State() {
  return Shared<TaskStates>();
}

bool IsMuseumShown() {
  return MetagameState::Current().IsMuseumShown();
}

void CelebrateFinishedRooms() {
  Story().ConsumeFinishQueue();
}

Routine ContinueStory() {
  co_await TaskManager::CheckTaskQueue();
  Story().ResumeChatters();
}

Routine ContinueStoryAfterLevel() {
  if (std::exchange(State().isWaitingForMuseum, true)) co_return;
  ScopedActivity story;
  co_await story.BeginWhenAllowed(PlayerActivity::Story);
  State().isWaitingForMuseum = false;
  Story().StopAll();
  co_await ContinueStory();
}

// Marks the task as running until the returned pointer is released. A save that is made during this time
// contains the museum as it was before the task.
std::shared_ptr<PurchaseRef> PrepareTask(const TaskDefinition& task) {
  MustHold(!TaskRunner::IsRunning(task.TaskId));
  const auto run = std::make_shared<PurchaseRef>(Progression::BeginUnsavedPurchase());
  State().running[task.TaskId] = run;
  State().paid.erase(task.TaskId);
  State().lastExecuted = task;
  Shared<TaskLists>().RemoveFromQueue(task.TaskId);
  Story().EndAllChatters();
  return run;
}

bool IsAbandoned(const TaskDefinition& task, const std::shared_ptr<PurchaseRef>& run) {
  return State().running[task.TaskId].lock() != run;
}

Routine SaveCompletedTask(TaskDefinition task, std::shared_ptr<PurchaseRef> run) {
  CoroutinePlus rewards;
  Progression::SaveOnceAfter([&] {
    run.reset();
    TaskManager::CompleteTask(task.TaskId, /*isStorySkipped=*/false);
    rewards = CoroutineDirector::StartCoroutine(TaskRunner::CheckMilestones(task));
  });
  co_await rewards.AwaitFinish();
}

Routine ContinueStoryWhenMuseumIsShown() {
  if (IsMuseumShown()) {
    co_await ContinueStory();
  } else {
    CoroutineDirector::StartCoroutine(ContinueStoryAfterLevel());
  }
}

auto UntilForegroundCountFallsTo(int count) {
  return Until([count] { return Story().CountForegroundScriptsAndScreens() <= count; });
}

Routine PlayTask(TaskDefinition task) {
  // While this activity exists, no gift or similar window can open. It ends with this function. If the museum
  // is visible, this function also plays the next automatic task, so no such window can open between the two
  // tasks.
  const ScopedActivity keepsOtherWindowsClosed(PlayerActivity::Story);
  // If a script has started this task, that script stays open until the task has ended. So this routine waits
  // only for scripts and screens that are opened from now on.
  const int countBeforeTask = Story().CountForegroundScriptsAndScreens();
  auto taskRun = PrepareTask(task);
  TaskManager::StartTask(task);
  co_await Story().PlaySequence(task.SequenceId, /*startIndex=*/0);
  if (IsAbandoned(task, taskRun)) co_return;
  const int countAfterScript = Story().CountForegroundScriptsAndScreens();
  const bool haveOthersClosedMeanwhile = countAfterScript < countBeforeTask;
  const int countWithoutThisTask = haveOthersClosedMeanwhile ? countAfterScript : countBeforeTask;
  co_await SaveCompletedTask(task, std::move(taskRun));
  CelebrateFinishedRooms();
  // Wait until the task's own screens are closed, such as the celebration of a finished room.
  co_await UntilForegroundCountFallsTo(countWithoutThisTask);
  co_await ContinueStoryWhenMuseumIsShown();
}

// Handles a task that should start during a level. Paid and automatic tasks are played after the level; other
// tasks are not started.
void PostponeUntilAfterLevel(const TaskDefinition& task) {
  ReportError("Tried to start task from coregame");
  if (!task.AutoPlay() && !State().paid.contains(task.TaskId)) return;
  Shared<TaskLists>().Enqueue(task);
  CoroutineDirector::StartCoroutine(ContinueStoryAfterLevel());
}

}  // namespace

bool TaskRunner::TryPay(const TaskDefinition& task) {
  if (State().paid.contains(task.TaskId) || IsRunning(task.TaskId)) return true;
  RenovationGame::Currency* currency = BalanceManager::TryGetCurrency(task.CostCurrency);
  const PurchaseRef purchase = Progression::BeginUnsavedPurchase();
  if (!currency || !Progression::TrySpend(*currency, task.Cost)) return false;
  State().paid[task.TaskId] = purchase;
  return true;
}

Routine TaskRunner::ExecuteTask(TaskDefinition task) {
  if (!IsMuseumShown()) co_return PostponeUntilAfterLevel(task);
  if (IsRunning(task.TaskId)) co_return Shared<TaskLists>().RemoveFromQueue(task.TaskId);
  co_await CoroutineDirector::StartCoroutine(PlayTask(task)).AwaitFinish();
}

Routine TaskRunner::ExecuteTaskWithPartialFastForward(TaskDefinition task, int scriptItemsToSkip) {
  auto run = PrepareTask(task);
  Story().ExecuteSequenceImmediate(task.SequenceId, 0, scriptItemsToSkip);
  co_await Story().PlaySequence(task.SequenceId, scriptItemsToSkip);
  if (IsAbandoned(task, run)) co_return;
  co_await SaveCompletedTask(task, std::move(run));
  co_await ContinueStory();
}

bool TaskRunner::IsRunning(TaskId taskId) {
  const auto run = State().running.find(taskId);
  return run != State().running.end() && !run->second.expired();
}

void TaskRunner::AbandonAllTasks() {
  State().paid.clear();
  State().running.clear();
}

Routine TaskRunner::CheckMilestones(TaskDefinition task) {
  const RewardTaskGroupDefinition* group =
      RenoDatabase::RewardTaskGroup(task.TaskGroupId, "Milestones calculation");
  if (!group) co_return;
  const std::vector<MilestoneDefinition> passed = TaskManager::PassedMilestones(*group);
  if (!passed.empty()) co_await Story().ShowMilestoneRewards(passed);
}

const TaskDefinition& TaskRunner::LastExecutedTask() {
  return State().lastExecuted;
}

Routine TaskManager::CheckTaskQueue() {
  auto& lists = Shared<TaskLists>();
  if (HasQueuedTasks()) {
    co_await TaskRunner::ExecuteTask(lists.QueuedAutoCompleteTasks.front());
  } else if (std::exchange(lists.awaitingIdleTrigger, false)) {
    RenovationGame::RenovationGameApi::Metagame().SignalGameLoadedAndIdle();
  }
}

}  // namespace Vantorel::Museum
