/*
 * Builds up the days and tasks of the story entry by entry, then connects the tasks and checks
 * their order. AddTask only remembers the names a task waits for, because "after=" may name a task
 * that is added later. Finish looks them up, so it has to run once, after the last entry. `tasks_`
 * and `state_.content.Tasks` must grow together, since one index stands for the same task in both.
 */
#include "story/TaskOrder.h"

#include <set>

#include "story/Rewards.h"

namespace ContentBuilder::Story {

void TaskOrder::AddDay(Entry entry) {
  Line& head = entry.head;
  const int day = ParseInt(head.Word(1));
  const std::string name = fmt::format("Day {}", day);
  const std::string roomId = state_.symbols.GetValue("Room", head.Take("room"));
  head.CheckForUnknownSettings(2);
  state_.symbols.Define("TaskGroup", head.Word(1), day);
  state_.content.TaskGroups.push_back(
      {.TaskGroupId = day, .Name = name, .RoomId = roomId, .IsMainStoryline = true, .IsDay = true});

  RewardTaskGroupDefinition rewards{day, name, {{day}}};
  for (const Line& line : entry.body) {
    state_.mistakes.CollectFrom(line.location, [&] {
      const MilestoneDefinition milestone = ParseMilestone(line, day);
      state_.symbols.Define("Milestone", milestone.Name, milestone.MilestoneId);
      rewards.Milestones.push_back(milestone);
    });
  }
  // push_back stores a copy, so the milestones have to be in `rewards` before this line. A day
  // without milestones still gets its group.
  state_.content.RewardTaskGroups.push_back(rewards);
}

Script TaskOrder::AddTask(Entry entry) {
  if (state_.content.TaskGroups.empty()) throw Mistake("a task must be below a day");
  // Refers into the vector TaskGroups, so no day may be added while this reference is in use.
  TaskGroupDefinition& day = state_.content.TaskGroups.back();
  Line& head = entry.head;
  const std::string name = head.Word(1);
  const auto id = head.TakeOptionalValue("id");
  // An "also" counts as a task here: it costs stars and gets the type User.
  const bool isScene = head.words[0] == "scene";
  const Script script = DeclareScript(entry, name, day.RoomId, state_);
  // Without the option "id=", the id depends on the name alone, so renaming the task can change
  // it.
  const TaskDefinition task{.TaskId = TaskId(id ? ParseInt(*id) : StableId(name)),
                            .Name = state_.translations.Add(head.TakeText()),
                            .SequenceId = script.sequence.SequenceItemId,
                            .Cost = isScene ? 0 : ParseInt(head.Take("stars")),
                            .CostCurrency = "star",
                            .Type = isScene ? TaskRunType::Auto : TaskRunType::User,
                            .TaskGroupId = day.TaskGroupId};
  state_.symbols.Define("Task", name, task.TaskId);
  tasks_.push_back({head.location, name, TakeRequiredTasks(head)});
  day.TaskIds.push_back(task.TaskId);
  state_.content.Tasks.push_back(task);
  head.CheckForUnknownSettings(2);
  return script;
}

std::vector<std::string> TaskOrder::TakeRequiredTasks(Line& head) {
  // For "task a", "also b", "task c", the entries a and b leave `previousTasks_` empty and collect
  // in `currentTasks_`. Then c moves both names to `previousTasks_` and so waits for a and b.
  if (head.words[0] != "also") previousTasks_ = std::exchange(currentTasks_, {});
  currentTasks_.push_back(head.Word(1));
  const auto requiredTasks = head.TakeOptionalValue("after");
  return requiredTasks ? Split(*requiredTasks, ',') : previousTasks_;
}

void TaskOrder::Finish() {
  for (size_t i = 0; i < tasks_.size(); ++i)
    state_.mistakes.CollectFrom(tasks_[i].location,
                                [&] { LinkTask(tasks_[i], state_.content.Tasks[i].TaskId); });
  CheckAllReachable();
  // Has to follow the loop above, because it reads the ChildTaskIds that LinkTask fills in.
  CheckGameEnd();
}

void TaskOrder::LinkTask(const TaskEntry& task, TaskId taskId) {
  for (const std::string& name : task.requiredTasks) {
    const TaskId requiredId(state_.symbols.GetId("Task", name));
    // The link is stored at the required task: if c waits for a and b, both of them get c's id as
    // a child.
    std::ranges::find(state_.content.Tasks, requiredId, &TaskDefinition::TaskId)
        ->ChildTaskIds.push_back(taskId);
  }
}

void TaskOrder::CheckAllReachable() {
  std::set<std::string> done;
  const auto isDone = [&](const std::string& name) {
    // Unknown tasks count as done here, because LinkTask reports them.
    return done.contains(name) || !state_.symbols.Contains("Task", name);
  };
  const auto isAvailable = [&](const TaskEntry& task) {
    return !done.contains(task.name) && std::ranges::all_of(task.requiredTasks, isDone);
  };
  // Plays through the story by completing one available task at a time until none is left. If b
  // waits for c and c waits for b, neither ever becomes available, and both stay out of `done`.
  for (auto next = tasks_.end(); (next = std::ranges::find_if(tasks_, isAvailable)) != tasks_.end();)
    done.insert(next->name);

  // The tasks after this one can't be reached either, so it is enough to report the first.
  const auto unreachable = std::ranges::find_if_not(tasks_, isDone, &TaskEntry::name);
  if (unreachable != tasks_.end())
    state_.mistakes.Add(unreachable->location, Mistake("the task '{}' can't be reached", unreachable->name));
}

void TaskOrder::CheckGameEnd() {
  // The last task may end the game, so it is left out. Writing `i + 1 <` instead of subtracting
  // from the unsigned size keeps an empty list from wrapping around.
  for (size_t i = 0; i + 1 < tasks_.size(); ++i) {
    if (!state_.content.Tasks[i].ChildTaskIds.empty()) continue;
    state_.mistakes.Add(tasks_[i].location,
                        Mistake("no task waits for '{}', so the game would end after it", tasks_[i].name));
  }
}

}  // namespace ContentBuilder::Story
