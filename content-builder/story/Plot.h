#pragma once

#include "story/Scripts.h"

namespace ContentBuilder::Story {

// The days of the story, their tasks, and the order in which the tasks become available.
class Plot {
 public:
  explicit Plot(Draft& draft) : draft_(draft) {}

  void AddDay(Passage passage);
  // Adds an entry that begins with "task", "scene" or "also". A task or scene waits for the task or scene
  // before it, and for each "also" between the two. An "also" becomes available at the same time as the entry
  // above it. The option "after=" names other tasks to wait for.
  Script AddTask(Passage passage);

  // Links the tasks with each other. Reports tasks that can't be reached, and tasks after which the game
  // would end too early.
  void Finish();

 private:
  // Data about a task that its record in the content doesn't contain. Both have the same index.
  struct Entry {
    std::string place, name;
    std::vector<std::string> awaited;
  };

  std::vector<std::string> Awaited(Line& head);
  void Join(const Entry& entry, TaskId taskId);
  void CheckReach();
  void CheckEnd();

  Draft& draft_;
  std::vector<Entry> entries_;
  std::vector<std::string> stepBefore_, step_;  // names of tasks that are available at the same time
};

}  // namespace ContentBuilder::Story
