/*
 * Builds the days, tasks and milestone rewards of the story, and links the tasks into a graph.
 * AddTask puts an entry below the day that was added last and records the names it waits for.
 * Finish turns these names into child links once all entries are known, so an entry can also wait
 * for a later one. It then checks the graph and notes what it finds in the draft's proofreader.
 */
#include "story/Plot.h"

#include <set>

#include "story/Rewards.h"

namespace ContentBuilder::Story {

void Plot::AddDay(Passage passage) {
  Line& head = passage.head;
  const int day = WholeNumber(head.Word(1));
  const std::string name = fmt::format("Day {}", day);
  const std::string roomId = draft_.glossary.Meaning("Room", head.Take("room"));
  head.ExpectNoMore(2);
  draft_.glossary.Define("TaskGroup", head.Word(1), day);
  draft_.content.TaskGroups.push_back(
      {.TaskGroupId = day, .Name = name, .RoomId = roomId, .IsMainStoryline = true, .IsDay = true});

  RewardTaskGroupDefinition rewards{day, name, {{day}}};
  for (const Line& line : passage.body) {
    draft_.proofreader.At(line.place, [&] {
      const MilestoneDefinition milestone = ReadMilestone(line, day);
      draft_.glossary.Define("Milestone", milestone.Name, milestone.MilestoneId);
      rewards.Milestones.push_back(milestone);
    });
  }
  draft_.content.RewardTaskGroups.push_back(rewards);
}

Script Plot::AddTask(Passage passage) {
  if (draft_.content.TaskGroups.empty()) throw Mistake("a task belongs below a day");
  TaskGroupDefinition& day = draft_.content.TaskGroups.back();
  Line& head = passage.head;
  const std::string name = head.Word(1);
  const auto id = head.TakeIfGiven("id");
  const bool isScene = head.words[0] == "scene";
  const Script script = DeclareScript(passage, name, day.RoomId, draft_);
  // A scene costs nothing, whereas a task or an "also" has to give its stars. An explicit id
  // replaces the one derived from the name.
  const TaskDefinition task{.TaskId = TaskId(id ? WholeNumber(*id) : StableId(name)),
                            .Name = draft_.phrasebook.Enter(head.TakeText()),
                            .SequenceId = script.sequence.SequenceItemId,
                            .Cost = isScene ? 0 : WholeNumber(head.Take("stars")),
                            .CostCurrency = "star",
                            .Type = isScene ? TaskRunType::Auto : TaskRunType::User,
                            .TaskGroupId = day.TaskGroupId};
  draft_.glossary.Define("Task", name, task.TaskId);
  // The entry and the task are added with no check between them, because Finish and CheckEnd pair
  // them by index.
  entries_.push_back({head.place, name, Awaited(head)});
  day.TaskIds.push_back(task.TaskId);
  draft_.content.Tasks.push_back(task);
  head.ExpectNoMore(2);
  return script;
}

std::vector<std::string> Plot::Awaited(Line& head) {
  // For "task a", "also b", "task c", the first two share step_ and wait for the step before. At
  // c, {a, b} moves to stepBefore_, so c waits for both. A new day doesn't reset this, so its
  // first task waits for the last step of the previous day.
  if (head.words[0] != "also") stepBefore_ = std::exchange(step_, {});
  step_.push_back(head.Word(1));
  // The option replaces the default only for this entry. The entry still belongs to step_, so the
  // next step waits for it.
  const auto named = head.TakeIfGiven("after");
  return named ? Split(*named, ',') : stepBefore_;
}

// Call this once, after the last entry, because a second call would add each link again. CheckEnd
// reads the child links, so it has to run after Join.
void Plot::Finish() {
  for (size_t i = 0; i < entries_.size(); ++i)
    draft_.proofreader.At(entries_[i].place, [&] { Join(entries_[i], draft_.content.Tasks[i].TaskId); });
  CheckReach();
  CheckEnd();
}

void Plot::Join(const Entry& entry, TaskId taskId) {
  for (const std::string& name : entry.awaited) {
    const TaskId awaitedId(draft_.glossary.Id("Task", name));
    std::ranges::find(draft_.content.Tasks, awaitedId, &TaskDefinition::TaskId)
        ->ChildTaskIds.push_back(taskId);
  }
}

void Plot::CheckReach() {
  std::set<std::string> done;
  const auto isDone = [&](const std::string& name) {
    // Unknown tasks count as done here, because Join reports them.
    return done.contains(name) || !draft_.glossary.Knows("Task", name);
  };
  const auto isOpen = [&](const Entry& entry) {
    return !done.contains(entry.name) && std::ranges::all_of(entry.awaited, isDone);
  };
  // Each pass completes one open task, which may open others, until none is left. If a waits for b
  // and b for a, neither ever opens.
  for (auto open = entries_.end(); (open = std::ranges::find_if(entries_, isOpen)) != entries_.end();)
    done.insert(open->name);

  // The tasks after this one can't be reached either, so it is enough to report the first.
  const auto lost = std::ranges::find_if_not(entries_, isDone, &Entry::name);
  if (lost != entries_.end())
    draft_.proofreader.Note(lost->place, Mistake("the task '{}' can't be reached", lost->name));
}

void Plot::CheckEnd() {
  // Only the last entry may have no children. If the story closes with "task x" and "also y", x is
  // reported unless another entry names it in "after=". Writing i + 1 keeps the unsigned
  // comparison correct when there are no entries.
  for (size_t i = 0; i + 1 < entries_.size(); ++i) {
    if (!draft_.content.Tasks[i].ChildTaskIds.empty()) continue;
    draft_.proofreader.Note(entries_[i].place,
                            Mistake("nothing waits for '{}', so it would end the game", entries_[i].name));
  }
}

}  // namespace ContentBuilder::Story
