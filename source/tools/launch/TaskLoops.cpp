/*
 * Plays the story without a player, in two endless coroutines that poll for available tasks and
 * take the first one. PlayAllTasksLoop() performs each task at normal speed and passes it to
 * TimingLog, which writes start times to text files. FastForwardLoop() applies a task's sequence
 * immediately, completes the task itself and appends a line to a CSV file.
 */
#include "tools/launch/TaskLoops.h"

#include "engine/files/Files.h"
#include "engine/scene/Calendar.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/data/tasks/TaskManager.h"
#include "museum/scripting/SequenceExecutor.h"
#include "museum/world/characters/CharacterInstance.h"
#include "museum/world/characters/WorldCharacterManager.h"
#include "tools/RoomNames.h"
#include "ui/VtUserInterface.h"

namespace Tools {

using namespace Engine;
using namespace Vantorel::Museum;
using Zelbrook::Vtui::VtUserInterface;

namespace {

constexpr double kSecondsBetweenChecks = 0.2;
constexpr char kTaskList[] = "iPad";

// Rewrites the whole file with one more line. A file that can't be read counts as empty, so the
// first line creates it.
void AppendLine(const std::filesystem::path& file, const std::string& line) {
  std::ignore = WriteFile(file, ReadText(file).value_or("") + line + "\n");  // WriteFile reports its errors
}

// Logs when each group of tasks began, counted from the creation of this object, and when each task began,
// counted from the beginning of its group.
class TimingLog {
 public:
  void Begin(const TaskDefinition& task) {
    // Has to come first, because it sets the group's number and start time, which the next
    // statement uses. If group 7 began 90 seconds ago, a task gets "0:01:30" in tasks-7.txt.
    if (task.TaskGroupId != groupId_) BeginGroup(task.TaskGroupId);
    AppendLine(DataFolder() / fmt::format("tasks-{}.txt", groupId_),
               TimeSince(groupStart_) + " - " + task.Name);
  }

 private:
  void BeginGroup(int id) {
    groupId_ = id;
    const auto* group = RenoDatabase::TaskGroup(id);
    const std::string label = group ? NameOrIdOfRoom(group->RoomId) + ": " + group->Name : "intro-start";
    AppendLine(DataFolder() / "groups.txt", fmt::format("{} - {} (#{})", TimeSince(start_), label, id));
    groupStart_ = UtcNow();
  }
  static std::string TimeSince(DateTime time) {
    return GetTimestamp(std::chrono::floor<std::chrono::seconds>(UtcNow() - time));
  }

  // `groupStart_` is initialized from `start_`, so `start_` must be declared before it.
  DateTime start_ = UtcNow(), groupStart_ = start_;
  int groupId_ = 0;
};

bool IsWaitingForPlayer() {
  return !TaskManager::AvailableTasks().empty() && !TaskManager::HasQueuedTasks() &&
         SequenceExecutor::Current()->Idle();
}

// Each character adds a column, so the lines differ in length. The loop calls this after the
// task's sequence, so it lists who is present afterwards.
std::string MakeCsvLine(const TaskDefinition& task) {
  const auto* group = RenoDatabase::TaskGroup(task.TaskGroupId);
  std::string line =
      fmt::format("{},{},{}", group ? group->RoomId : "unknown", group ? group->Name : "unknown", task.Name);
  for (const auto* character : SequenceExecutor::Current()->CharacterHandler->GetSpawnedCharacters())
    line += "," + character->CharacterData.DefaultName;
  return line;
}

}  // namespace

Routine PlayAllTasksLoop() {
  constexpr Seconds kPauseBeforeTaskList{1}, kTimeToReadTaskList{1};
  TimingLog log;
  while (true) {
    // Must stay ahead of every `continue`; otherwise the loop would spin without handing control
    // back to the game.
    co_await Seconds{kSecondsBetweenChecks};
    if (!IsWaitingForPlayer()) continue;
    co_await kPauseBeforeTaskList;
    VtUserInterface::Instance()->TriggerOpen(kTaskList);
    co_await kTimeToReadTaskList;
    VtUserInterface::Instance()->Close(kTaskList);
    // The story can move on during the two seconds above. The list could then be empty, and
    // front() needs at least one task.
    const bool hasStoryContinuedMeanwhile = !IsWaitingForPlayer();
    if (hasStoryContinuedMeanwhile) continue;
    // A copy, because the list can change while the task is being performed.
    const TaskDefinition firstTaskOfList = TaskManager::AvailableTasks().front();
    log.Begin(firstTaskOfList);
    co_await SequenceExecutor::ExecuteTask(firstTaskOfList);
  }
}

// The path is taken by value because the coroutine outlives the caller's string.
Routine FastForwardLoop(std::filesystem::path csvOfCompletedTasks) {
  VtUserInterface::Instance()->Self().SetActive(false);
  co_await Seconds{1};
  while (true) {
    co_await Seconds{kSecondsBetweenChecks};
    if (TaskManager::AvailableTasks().empty()) continue;
    const TaskDefinition task = TaskManager::AvailableTasks().front();
    SequenceExecutor::Current()->ExecuteSequenceImmediate(task.SequenceId);
    constexpr bool kFromFastForward = true;
    // The loop depends on this to take the task off the list; otherwise the next round would pick
    // the same one.
    TaskManager::CompleteTask(task, kFromFastForward);
    AppendLine(csvOfCompletedTasks, MakeCsvLine(task));
  }
}

// 90061 seconds are a day and 1:01:01, so the result is "1:01:01".
std::string GetTimestamp(std::chrono::seconds durationToFormat) {
  const std::chrono::hh_mm_ss time(durationToFormat % std::chrono::days(1));
  return fmt::format("{}:{:02}:{:02}", time.hours().count(), time.minutes().count(), time.seconds().count());
}

}  // namespace Tools
