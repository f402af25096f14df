#pragma once

#include "story/Scripts.h"

namespace ContentBuilder::Story {

// Names the other tasks that must be completed before a task becomes available.
struct TaskRequirements {
  std::string location;  // file and line of the task
  std::string taskName;
  std::vector<std::string> requiredTasks;
};

// The days of the story, their tasks, and the order in which the tasks become available.
class TaskGraph {
 public:
  explicit TaskGraph(StoryCompilerState& state) : state_(state) {}

  void AddDayOfStory(StoryEntry dayEntry);
  // Adds an entry that begins with "task", "scene" or "also", and returns its script. An "also" becomes
  // available together with the entry above it. Entries that become available together form a step. Each
  // "task" or "scene" begins a new step, and waits until all entries of the step before are completed. The
  // option "after=" names other tasks to wait for instead.
  UncompiledScript AddTaskAndReturnItsScript(StoryEntry taskEntry);

  // Links the tasks with each other. Reports the first task that can't be reached. Also reports each task
  // that no other task waits for, because the game would end after it. Only the last task of the story may
  // end the game.
  void LinkAndCheckTasks();

 private:
  // Reads the rewards for completing a part of a day's tasks.
  std::vector<MilestoneDefinition> ReadMilestones(const std::vector<ScriptLine>& milestoneLines,
                                                  int dayNumber);
  // Throws a Mistake if no day has been added yet.
  TaskGroupDefinition& LatestDay();
  void AddTaskToDay(TaskDefinition task, TaskGroupDefinition& day);
  // Doesn't set the ids of the task's script and day.
  TaskDefinition ReadTaskDefinition(ScriptLine& taskLine);
  std::vector<std::string> ReadNamesOfRequiredTasks(ScriptLine& taskLine);
  void LinkToRequiredTasks(const TaskRequirements& requirements, TaskId taskId);
  void FindAndReportUnreachableTask();
  void ReportTasksThatEndTheGameTooEarly();

  StoryCompilerState& state_;
  // The requirements of each task, in the same order as the tasks in state_.content.Tasks.
  std::vector<TaskRequirements> requirements_;
  // Names of the tasks in the step that was added last, and in the step before it. The tasks of a step become
  // available together.
  std::vector<std::string> tasksOfThisStep_, tasksOfPreviousStep_;
};

}  // namespace ContentBuilder::Story
