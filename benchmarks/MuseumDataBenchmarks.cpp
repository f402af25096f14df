// Measures how fast the classes in museum/data work. The benchmarks generate a story with 3,000 tasks, 5,000
// objects, and scripts that contain 60,000 method calls in all. They also run with a story of a tenth of this
// size. Each result has two times: the elapsed time and the CPU time. Their difference is the time spent
// waiting, for example for the disk.

#include <benchmark/benchmark.h>
#include <unistd.h>

#include "engine/application/GameWorld.h"
#include "engine/files/Files.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/data/save/Progression.h"
#include "museum/data/tasks/Storyteller.h"
#include "museum/data/tasks/TaskManager.h"

using namespace Engine;
using namespace Vantorel::Museum;

namespace {

constexpr int kCallsPerTask = 20, kTasksPerGroup = 10, kDesignsPerObject = 4;
constexpr int kSetPlacementMethod = 1;

// Returns a call of the script method that changes the design of an object.
ActionCallDefinition CallOfSetPlacement(int callId, int objectId) {
  constexpr int kObjectArgument = 1, kDesignArgument = 2;
  return {.SequenceItemId = callId,
          .ActionId = kSetPlacementMethod,
          .Arguments = {{kObjectArgument, std::to_string(objectId)}, {kDesignArgument, "2"}}};
}

// Adds a script whose calls change the designs of several objects of the story.
void AddArtificialScript(RenoJsonContainer& story, int scriptId) {
  const int objectCount = static_cast<int>(story.Objects.size());
  SequenceDefinition& script =
      story.SequenceData.Sequences.emplace_back(SequenceDefinition{SequenceId(scriptId)});
  const int firstCallId = scriptId * kCallsPerTask;
  for (int callId = firstCallId; callId < firstCallId + kCallsPerTask; ++callId) {
    const int objectId = callId % objectCount + 1;
    script.ChildSequenceItemIds.push_back({SequenceItemId::kActionCall, callId});
    story.SequenceData.ActionCalls.push_back(CallOfSetPlacement(callId, objectId));
  }
}

// Adds a task and its script. Call this after all objects have been added to the story, because the script
// changes their designs.
void AddArtificialTask(RenoJsonContainer& story, int id, int taskCount) {
  const int groupId = (id - 1) / kTasksPerGroup + 1;
  const bool isFirstTaskOfGroup = std::ssize(story.TaskGroups) < groupId;
  if (isFirstTaskOfGroup) story.TaskGroups.push_back({groupId});
  story.TaskGroups.back().TaskIds.emplace_back(id);
  story.Tasks.push_back({.TaskId = TaskId(id),
                         .Name = "Repair something",
                         .SequenceId = SequenceId(id),
                         .Cost = 1,
                         .CostCurrency = "star",
                         .TaskGroupId = groupId});
  const bool isLastTask = id == taskCount;
  if (!isLastTask) story.Tasks.back().ChildTaskIds = {TaskId(id + 1)};
  AddArtificialScript(story, id);
}

void AddArtificialObject(RenoJsonContainer& story, int id) {
  story.Objects.push_back({.ObjectId = ObjectId(id), .RoomId = "main-lobby", .Name = "Bench"});
  auto& designs = story.Objects.back().Placements;
  for (int designId = 1; designId <= kDesignsPerObject; ++designId)
    designs.push_back({.Name = "Oak", .PlacementId = PlacementId(designId), .ObjectId = ObjectId(id)});
}

std::shared_ptr<const RenoJsonContainer> CreateArtificialStory(const benchmark::State& state) {
  const int taskCount = static_cast<int>(state.range()), objectCount = taskCount * 5 / 3;
  RenoJsonContainer story{
      .ActionsMetadata = {{kSetPlacementMethod, "Set placement", "Object", "SetPlacement"}}};
  for (int id = 1; id <= objectCount; ++id) AddArtificialObject(story, id);
  for (int id = 1; id <= taskCount; ++id) AddArtificialTask(story, id, taskCount);
  return std::make_shared<RenoJsonContainer>(std::move(story));
}

// Executes a script of the generated story without showing anything: stores the new design of each object
// that the script changes.
struct Furnishing : Storyteller {
  void ExecuteSequenceImmediate(SequenceId sequenceId, int, int) override {
    for (const SequenceItemId& item : RenoDatabase::SequenceDefinition(sequenceId)->ChildSequenceItemIds) {
      const auto& arguments = RenoDatabase::ActionCallDefinition(item.Id)->Arguments;
      ObjectDefinition object = *RenoDatabase::ObjectDefinition(ObjectId(arguments[0].IntValue()));
      object.CurrentPlacementIndex =
          object.GetPlacementIndexFromPlacementId(PlacementId(arguments[1].IntValue()));
      Progression::SetObjectPlacement(object.ObjectId, arguments[1].IntValue());
      RenoDatabase::Store(std::move(object));
    }
  }
};

struct Device {
  Device() {
    SetDataFolder(std::filesystem::temp_directory_path() / fmt::format("quorvane-benchmark-{}", getpid()));
  }
  ~Device() {
    Delete(DataFolder());
    SetReportSink(sink);
  }
  ReportSink sink = SetReportSink([](Severity, const std::string&) {});
};

struct Session : Device {
  Session() {
    CreateSharedObject<Storyteller, Furnishing>();
    Progression::SetInGame(true);
  }
  GameWorld world;
};

void FastForwardToTheEnd(const benchmark::State& state) {
  TaskManager::FastForwardToTask(TaskId(static_cast<int>(state.range())), 0, true, true);
}

void Sizes(benchmark::internal::Benchmark* benchmark) {
  benchmark->Arg(300)->Arg(3000)->Unit(benchmark::kMillisecond);
}

// Reads the story from JSON and checks it. With 3,000 tasks, the JSON text has 19 MB.
void ReadStory(benchmark::State& state) {
  const std::string text = ToJson(*CreateArtificialStory(state)).dump();
  for (auto _ : state) benchmark::DoNotOptimize(RenoJsonContainer::FromText(text, "story"));
}
BENCHMARK(ReadStory)->Apply(Sizes);

// Limit: 500 ms.
void RegisterStory(benchmark::State& state) {
  const Session session;
  const auto story = CreateArtificialStory(state);
  for (auto _ : state) {
    RenoDatabase::RegisterData(story);
    state.PauseTiming();
    RenoDatabase::Clear();
    state.ResumeTiming();
  }
}
BENCHMARK(RegisterStory)->Apply(Sizes);

// Limit: 1000 ms.
void FastForwardToLastTask(benchmark::State& state) {
  const Session session;
  RenoDatabase::RegisterData(CreateArtificialStory(state));
  for (auto _ : state) {
    TaskManager::Reset();
    FastForwardToTheEnd(state);
  }
  if (TaskManager::CompletedTaskCount() != state.range()) state.SkipWithError("Tasks were left out");
}
BENCHMARK(FastForwardToLastTask)->Apply(Sizes);

// Measures how long it takes to save a finished museum. Limit: 5 ms of CPU time for each save.
void CommitFinishedMuseum(benchmark::State& state) {
  const Session session;
  RenoDatabase::RegisterData(CreateArtificialStory(state));
  FastForwardToTheEnd(state);
  for (auto _ : state) Progression::CommitSave();
}
BENCHMARK(CommitFinishedMuseum)->Apply(Sizes)->Iterations(100);

}  // namespace
