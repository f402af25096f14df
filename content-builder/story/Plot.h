#pragma once

#include "story/Scripts.h"

namespace ContentBuilder::Story {

// The days and their tasks, and which task waits for which.
class Plot {
 public:
  explicit Plot(Draft& draft) : draft_(draft) {}

  void AddDay(Passage passage);
  // A "task" or a "scene" waits for the one before and all that are open beside it; an "also" is one of
  // those. With "after=" it waits for the tasks named there instead.
  Script AddTask(Passage passage);

  // Joins the tasks, and notes those that can't be reached or would end the game early.
  void Finish();

 private:
  // What the tasks' records don't say, each at its task's index.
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
  std::vector<std::string> stepBefore_, step_;  // tasks that are open side by side
};

}  // namespace ContentBuilder::Story
