/*
 * Plays a small story of five tasks and checks the order in which they run, what they cost and
 * what survives a restart. Task 1 opens 2 and 3, these two together open 4, and 4 opens 5. Tasks 1
 * and 4 start by themselves, while 2, 3 and 5 are bought for a star each. The tests let time pass
 * with Wait, compare story->played with the list of completed tasks, and use KillAndRestartGame to
 * see what the save really holds.
 */
#include "museum/data/MuseumDataTest.h"
#include "museum/data/variables/GlobalVariables.h"

namespace Vantorel::Museum {
namespace {

struct Tasks : MuseumDataTest {
  // Gives the player some stars, and waits until the first task has ended. This task starts by itself and
  // takes one second.
  void PlayFirstTask(int stars = 3) {
    // The wait is half a second longer than the task, so that 2 and 3 are already open when this
    // returns. The first task costs nothing, and the caller still has all the stars.
    EnterMuseum();
    Earn("star", stars);
    Wait(1.5);
  }

  // The script of a task. It repairs a bench, and then acts as if the player was in a level for two seconds
  // and won a star after the first second. The task ends one second after its script.
  static Routine RepairAndPlayLevel() {
    // The repair comes before the save in the middle of the script. A kill after that save must
    // still bring back the broken bench, because the task hasn't ended yet.
    Progression::SetObjectPlacement(7, 71);
    MetagameState::Current().SetMuseumShown(false);
    co_await Seconds{1};
    Earn("star", 1);
    Preferences::SetInt("levels", Preferences::GetInt("levels") + 1);
    EXPECT_TRUE(Metagame().CommitSave());
    co_await Seconds{1};
    MetagameState::Current().SetMuseumShown(true);
  }
};

TEST_F(Tasks, AllTasksOfTheStoryCanBeCompleted) {
  Notes events;
  const auto idle = Metagame().GameLoadedAndIdle.Subscribe([&] { events.push_back("idle"); });
  const auto end = Metagame().GameFinished.Subscribe([&] { events.push_back("finished"); });
  SignIn();
  PlayFirstTask();
  EXPECT_THAT(events, ElementsAre("idle"));
  EXPECT_THAT(TaskManager::GetAvailableTaskIds(), ElementsAreArray<TaskId>({2, 3}));
  EXPECT_EQ(GlobalVariables::GetInt("Tasks.ActiveGroups.Count"), 2);

  PayAndStartTask(3);
  EXPECT_FALSE(story->isChatting);
  Wait(3);
  EXPECT_THAT(TaskManager::GetAvailableTaskIds(), ElementsAreArray<TaskId>({2}))
      << "4 waits for its other parent";
  EXPECT_TRUE(story->isChatting);

  PayAndStartTask(2);
  // Task 2 ends after one second and 4 starts at once, so at 1.5 seconds 4 is still running. One
  // more second is enough for it to end, which completes group 1 and opens group 2.
  Wait(1.5);
  EXPECT_EQ(TaskManager::GetAvailableTaskCount(), 0) << "4 is open, but plays by itself";
  Wait(1);
  EXPECT_TRUE(GlobalVariables::ListContains("Tasks.CompletedGroups", "1"));
  EXPECT_TRUE(GlobalVariables::ListContains("Tasks.ActiveSideGroups", "2"));

  PayAndStartTask(5);
  Wait(1.5);
  EXPECT_THAT(story->played, ElementsAre("1", "3", "2", "4", "5"));
  EXPECT_THAT(events, ElementsAre("idle", "finished"));
  EXPECT_THAT(ReadSaveFromCloud()->CompletedTasks, ElementsAreArray<TaskId>({1, 3, 2, 4, 5}));
  KillAndRestartGame();
  EXPECT_EQ(Preferences::GetInt("Game_Completed"), 1);
  EnterMuseum();
  // This is read after a restart, so the completed group has to be worked out again from the
  // loaded tasks.
  const bool isLastGroupCompleted = GlobalVariables::ListContains("Tasks.CompletedGroups", "2");
  EXPECT_TRUE(isLastGroupCompleted) << "although no other task becomes available";
}

TEST_F(Tasks, AKillDuringATaskLosesNeitherStarsNorLevels) {
  // The script wins its level after 1 second, and the task ends after 3. The times lie on both
  // sides of these two moments, with a little distance to each.
  for (const double seconds : {0.0, 0.5, 1.5, 2.5, 3.2, 5.0}) {
    for (const bool wentToBackground : {false, true}) {
      SCOPED_TRACE(fmt::format("after {} s, background {}", seconds, wentToBackground));
      // Without an empty data folder, each round would go on with the save of the round before.
      Delete(DataFolder());
      KillAndRestartGame();
      PlayFirstTask(1);
      ASSERT_TRUE(Metagame().CommitSave());
      story->scripts[2] = RepairAndPlayLevel;
      PayAndStartTask(2);
      Wait(seconds);
      if (wentToBackground) stage->world.Leaving.Raise();
      KillAndRestartGame();
      EnterMuseum();

      const bool isDone = TaskManager::TaskComplete(2);
      const int wonLevels = Preferences::GetInt("levels"), starsForTask = isDone ? 1 : 0;
      // For example, a kill after 1.5 seconds keeps the level and its star but not the task, so
      // the balance is 1 - 0 + 1 = 2 and the bench is still broken. After 5 seconds it is 1 - 1 +
      // 1 = 1, and the bench has placement 1.
      EXPECT_EQ(isDone, seconds > 3);
      EXPECT_EQ(wonLevels, seconds > 1);
      EXPECT_EQ(StarBalance(), 1 - starsForTask + wonLevels);
      EXPECT_EQ(CoinBalance(), isDone ? 50 : 0) << "the reward for the milestone";
      EXPECT_EQ(RenoDatabase::ObjectDefinition(7)->CurrentPlacementIndex, isDone);
      EXPECT_EQ(TaskManager::GetAvailableTaskCount(), isDone ? 1 : 2);
    }
  }
}

TEST_F(Tasks, AnInterruptedAutomaticTaskPlaysAtTheNextStart) {
  PlayFirstTask();
  // This opens 4, and the kill follows without any wait, so 4 has had no time to end.
  for (const TaskId id : std::vector<TaskId>{2, 3}) TaskManager::CompleteTask(id, false);
  KillAndRestartGame();
  EnterMuseum();
  Wait(5);
  // The list starts anew with the restarted game, which is why 1 isn't in it.
  EXPECT_THAT(story->played, ElementsAre("4"));
  EXPECT_THAT(TaskManager::GetAvailableTaskIds(), ElementsAreArray<TaskId>({5}));
}

TEST_F(Tasks, ATaskIsPaidOnceAndOnlyWithEnoughStars) {
  PlayFirstTask(1);
  PayAndStartTask(2);
  // The second call comes while the task is running. It must neither play the task again nor take
  // a star.
  PayAndStartTask(2);
  EXPECT_FALSE(TaskRunner::TryPay(*RenoDatabase::TaskDefinition(3)));
  Wait(3);
  EXPECT_THAT(story->played, ElementsAre("1", "2"));
  EXPECT_THAT(ReadSaveFromDisk().CompletedTasks, ElementsAreArray<TaskId>({1, 2}));
  EXPECT_EQ(StarBalance(), 0);
}

TEST_F(Tasks, TasksWaitForTheEndOfALevel) {
  PlayFirstTask();
  ASSERT_TRUE(TaskRunner::TryPay(*RenoDatabase::TaskDefinition(3)));
  MetagameState::Current().SetMuseumShown(false);
  // Task 3 is already paid, so this call mustn't charge for it again. Of the 3 stars, one goes to
  // 3 and one to 2, which leaves the 1 at the end of the test.
  PayAndStartTask(3);
  Wait(3);
  EXPECT_THAT(stage->reports, ElementsAre("Tried to start task from coregame"));
  MetagameState::Current().SetMuseumShown(true);
  Wait(3);

  PayAndStartTask(2);
  // Task 2 has started and may end behind the level, but 4, which it opens, has to wait until the
  // museum is visible again.
  MetagameState::Current().SetMuseumShown(false);
  Wait(3);
  EXPECT_THAT(story->played, ElementsAre("1", "3", "2"));
  MetagameState::Current().SetMuseumShown(true);
  Wait(2);
  EXPECT_THAT(story->played, ElementsAre("1", "3", "2", "4"));
  EXPECT_TRUE(story->isChatting);
  EXPECT_EQ(StarBalance(), 1);
}

TEST_F(Tasks, AScriptCanPlayTasksWhileItHoldsTheFocus) {
  story->scripts[1] = [] { return TaskManager::BeginTaskGroup({}, false); };
  // The inner task 3 ends before the outer task 2, hence the order 1, 3, 2 in the save.
  story->scripts[2] = [] { return TaskRunner::ExecuteTask(*RenoDatabase::TaskDefinition(3)); };
  PlayFirstTask();
  PayAndStartTask(2);
  Wait(6);
  EXPECT_THAT(ReadSaveFromDisk().CompletedTasks, ElementsAreArray<TaskId>({1, 3, 2, 4}));
  EXPECT_TRUE(story->Idle());
}

TEST_F(Tasks, NewTasksBeforeCompletedOnesAreCompletedSilently) {
  // This save has 2 and 3 but not their parent 1, and also a task 404 that the story doesn't
  // contain. The new task 6 is a second parent of 3. Both parents are completed without being
  // played, 4 plays normally, and 404 is dropped.
  TaskManager::SetSaveState({2, 3, 404}, {});
  RenoDatabase::Store(TaskDefinition{.TaskId = 6, .SequenceId = 6, .ChildTaskIds = {3}});
  EnterMuseum();
  Wait(3);
  EXPECT_THAT(story->played, ElementsAre("1 at once", "4", "6 at once"));
  EXPECT_THAT(TaskManager::GetCompletedTaskIds(), ElementsAreArray<TaskId>({2, 3, 1, 4, 6}));
}

TEST_F(Tasks, FastForwardingCompletesParentsFirst) {
  LoadSaveFileIfItExists();
  Progression::SetInGame(true);
  TaskManager::FastForwardToTask(5, 2, true, false);
  EXPECT_THAT(story->played,
              ElementsAre("1 at once", "3 at once", "2 at once", "4 at once", "5 at once", "5 from 2"));
  EXPECT_EQ(ReadSaveFromDisk().Index, 1) << "all tasks together cause one save";
  EXPECT_TRUE(GlobalVariables::ListContains("Tasks.CompletedGroups", "1"));
  Wait(2);

  TaskManager::ResetAllAndFastForwardToTask(2);
  Wait(3);
  // The target itself is completed too, while its sibling 3 is left open.
  EXPECT_THAT(TaskManager::GetCompletedTaskIds(), ElementsAreArray<TaskId>({1, 2}));
  EXPECT_THAT(TaskManager::GetAvailableTaskIds(), ElementsAreArray<TaskId>({3}));
}

}  // namespace
}  // namespace Vantorel::Museum
