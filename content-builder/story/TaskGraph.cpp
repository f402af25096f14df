/*
 * Builds the days and tasks of the story and the links that decide which task follows which.
 * AddDayOfStory must come before the tasks of that day, since each task joins the latest day.
 * While tasks are added, what they wait for is only noted by name, because "after" may name a task
 * that comes later. LinkAndCheckTasks, called once all tasks are known, turns these names into
 * links and reports tasks that can't be reached or that lead nowhere.
 */
#include "story/TaskGraph.h"

#include <set>

#include "story/Rewards.h"

namespace ContentBuilder::Story {

namespace {

// Reads the first line of a day, such as "day 5 room=waterfall". The day has no tasks yet.
TaskGroupDefinition ParseDay(ScriptLine dayLine, const SymbolTable& symbols) {
  const int dayNumber = ParseInt(dayLine.Word(1));
  // PopValue takes the room off the line, so the check below finds only what doesn't belong there.
  const std::string roomId = symbols.GetValue("Room", dayLine.PopValue("room"));
  dayLine.ThrowIfHasUnreadPartsAfterName();
  return {.TaskGroupId = dayNumber,
          .Name = fmt::format("Day {}", dayNumber),
          .RoomId = roomId,
          .IsMainStoryline = true,
          .IsDay = true};
}

}  // namespace

void TaskGraph::AddDayOfStory(StoryEntry dayEntry) {
  const TaskGroupDefinition day = ParseDay(dayEntry.firstLine, state_.symbols);
  const int dayNumber = day.TaskGroupId;
  // Throws if the day was already defined, before anything is added to the content.
  state_.symbols.Define("TaskGroup", dayEntry.firstLine.Word(1), dayNumber);
  state_.content.TaskGroups.push_back(day);
  state_.content.RewardTaskGroups.push_back(
      {.RewardTaskGroupId = dayNumber,
       .Name = day.Name,
       .TaskGroups = {{dayNumber}},
       .Milestones = ReadMilestones(dayEntry.indentedLines, dayNumber)});
}

std::vector<MilestoneDefinition> TaskGraph::ReadMilestones(const std::vector<ScriptLine>& milestoneLines,
                                                           int dayNumber) {
  std::vector<MilestoneDefinition> milestones;
  for (const ScriptLine& milestoneLine : milestoneLines) {
    state_.mistakes.RunAndCollectMistakes(milestoneLine.location, [&] {
      const MilestoneDefinition milestone = ParseMilestone(milestoneLine, dayNumber);
      // Comes before push_back, so a milestone whose name or id is already taken is reported and
      // left out, while the others are kept.
      state_.symbols.Define("Milestone", milestone.Name, milestone.MilestoneId);
      milestones.push_back(milestone);
    });
  }
  return milestones;
}

TaskGroupDefinition& TaskGraph::LatestDay() {
  std::vector<TaskGroupDefinition>& daysOfStory = state_.content.TaskGroups;
  if (daysOfStory.empty()) throw Mistake("a task must be below a day");
  // The reference holds only until another day is added, because the vector may then move its
  // elements.
  return daysOfStory.back();
}

UncompiledScript TaskGraph::AddTaskAndReturnItsScript(StoryEntry taskEntry) {
  auto& day = LatestDay();
  ScriptLine& taskLine = taskEntry.firstLine;
  const std::string taskName = taskLine.Word(1);
  const UncompiledScript script = DeclareScript(taskEntry, taskName, day.RoomId, state_);
  TaskDefinition task = ReadTaskDefinition(taskLine);
  task.SequenceId = script.Id();
  state_.symbols.Define("Task", taskName, task.TaskId);
  // This list and content.Tasks must grow together, since LinkAndCheckTasks pairs them by index. A
  // task whose name or id is already taken has thrown in Define by now and enters neither.
  requirements_.push_back({taskLine.location, taskName, ReadNamesOfRequiredTasks(taskLine)});
  AddTaskToDay(task, day);
  // Comes last, because the id, the text, the stars and "after" have to be popped first.
  taskLine.ThrowIfHasUnreadPartsAfterName();
  return script;
}

void TaskGraph::AddTaskToDay(TaskDefinition task, TaskGroupDefinition& day) {
  task.TaskGroupId = day.TaskGroupId;
  day.TaskIds.push_back(task.TaskId);
  state_.content.Tasks.push_back(task);
}

TaskDefinition TaskGraph::ReadTaskDefinition(ScriptLine& taskLine) {
  const auto id = taskLine.PopOptionalValue("id");
  const bool startsByItself = taskLine.words[0] == "scene";
  // Without "id=" the id follows from the name, so renaming such a task gives it another id. A
  // "scene" costs nothing and doesn't read "stars", so giving it one is reported as an unknown
  // argument.
  return {.TaskId = TaskId(id ? ParseInt(*id) : StableId(taskLine.Word(1))),
          .Name = state_.translations.Add(taskLine.PopText()),
          .Cost = startsByItself ? 0 : ParseInt(taskLine.PopValue("stars")),
          .CostCurrency = "star",
          .Type = startsByItself ? TaskRunType::Auto : TaskRunType::User};
}

// Tasks joined by "also" form one step and wait for the same tasks. If A is followed by "also" B
// and then by C, A and B both wait for the step before A, and C waits for A and B. "after"
// replaces this default for one task but doesn't change the steps.
std::vector<std::string> TaskGraph::ReadNamesOfRequiredTasks(ScriptLine& taskLine) {
  const bool beginsNewStep = taskLine.words[0] != "also";
  if (beginsNewStep) {
    tasksOfPreviousStep_ = tasksOfThisStep_;
    tasksOfThisStep_.clear();
  }
  tasksOfThisStep_.push_back(taskLine.Word(1));
  const auto requiredTasks = taskLine.PopOptionalValue("after");
  return requiredTasks ? Split(*requiredTasks, ',') : tasksOfPreviousStep_;
}

void TaskGraph::LinkAndCheckTasks() {
  for (size_t i = 0; i < requirements_.size(); ++i)
    state_.mistakes.RunAndCollectMistakes(requirements_[i].location, [&] {
      LinkToRequiredTasks(requirements_[i], state_.content.Tasks[i].TaskId);
    });
  FindAndReportUnreachableTask();
  // Needs the links made in the loop above, because it looks for tasks without children.
  ReportTasksThatEndTheGameTooEarly();
}

void TaskGraph::LinkToRequiredTasks(const TaskRequirements& requirements, TaskId taskId) {
  for (const std::string& requiredTaskName : requirements.requiredTasks) {
    const TaskId requiredId(state_.symbols.GetId("Task", requiredTaskName));
    // Relies on every "Task" symbol having its record in content.Tasks, which
    // AddTaskAndReturnItsScript takes care of.
    const auto requiredTask = std::ranges::find(state_.content.Tasks, requiredId, &TaskDefinition::TaskId);
    requiredTask->ChildTaskIds.push_back(taskId);
  }
}

void TaskGraph::FindAndReportUnreachableTask() {
  std::set<std::string> reachableTasks;
  const auto isReachable = [&](const std::string& taskName) {
    // An unknown name was already reported while linking. Counting it as reachable avoids a second
    // Mistake about the same error.
    const bool wasReportedAsUnknown = !state_.symbols.Contains("Task", taskName);
    return wasReportedAsUnknown || reachableTasks.contains(taskName);
  };
  bool hasFoundMoreTasks = true;
  // Repeats until a pass finds nothing new, because a task may wait for one that is listed below
  // it. If A waits for B and B for nothing, the first pass finds B, the second A, and the third
  // ends the loop. Tasks that wait for each other in a circle are never added.
  while (hasFoundMoreTasks) {
    hasFoundMoreTasks = false;
    for (const TaskRequirements& task : requirements_) {
      if (std::ranges::all_of(task.requiredTasks, isReachable))
        hasFoundMoreTasks |= reachableTasks.insert(task.taskName).second;
    }
  }

  // Report only the first task that can't be reached. Later tasks usually can't be reached either, because
  // they wait for it.
  const auto unreachable = std::ranges::find_if_not(requirements_, isReachable, &TaskRequirements::taskName);
  if (unreachable != requirements_.end())
    state_.mistakes.Add(unreachable->location,
                        Mistake("the task '{}' can't be reached", unreachable->taskName));
}

void TaskGraph::ReportTasksThatEndTheGameTooEarly() {
  // Leaves out the last task, which may end the game. Writing i + 1 instead of size() - 1 keeps an
  // empty list from wrapping around to a huge number.
  for (size_t i = 0; i + 1 < requirements_.size(); ++i) {
    const bool isFollowedByAnotherTask = !state_.content.Tasks[i].ChildTaskIds.empty();
    if (isFollowedByAnotherTask) continue;
    state_.mistakes.Add(
        requirements_[i].location,
        Mistake("no task waits for '{}', so the game would end after it", requirements_[i].taskName));
  }
}

}  // namespace ContentBuilder::Story
