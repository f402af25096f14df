#pragma once

#include "story/Scripts.h"

namespace ContentBuilder::Story {

// The days of the story, their tasks, and the order in which the tasks become available.
class TaskOrder {
 public:
  explicit TaskOrder(CompilerState& state) : state_(state) {}

  void AddDay(Entry entry);
  // Adds an entry that begins with "task", "scene" or "also". A task or scene waits for the task or scene
  // before it, and for each "also" between the two. An "also" becomes available at the same time as the entry
  // above it. The option "after=" names other tasks to wait for.
  Script AddTask(Entry entry);

  // Links the tasks with each other. Reports tasks that can't be reached, and tasks after which the game
  // would end too early.
  void Finish();

 private:
  // Data about a task that its record in the content doesn't contain. Both have the same index.
  struct TaskEntry {
    std::string location, name;
    std::vector<std::string> requiredTasks;
  };

  std::vector<std::string> TakeRequiredTasks(Line& head);
  void LinkTask(const TaskEntry& task, TaskId taskId);
  void CheckAllReachable();
  void CheckGameEnd();

  CompilerState& state_;
  std::vector<TaskEntry> tasks_;
  std::vector<std::string> previousTasks_,
      currentTasks_;  // names of tasks that are available at the same time
};

}  // namespace ContentBuilder::Story
