#pragma once

#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "engine/routines/Background.h"
#include "game-bridge/RenovationGameApi.h"
#include "museum/data/MetagameState.h"
#include "museum/data/MuseumData.h"
#include "museum/data/account/PlayerService.h"
#include "museum/data/balances/BalanceManager.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/data/save/Progression.h"
#include "museum/data/tasks/Storyteller.h"
#include "museum/data/tasks/TaskManager.h"
#include "museum/data/tasks/TaskRunner.h"
#include "services/LocalServices.h"
#include "services/local/LocalStorage.h"
#include "support/TestWorld.h"
#include "utils/CoroutineDirector.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace RenovationGame;
using namespace testing;
using Zelbrook::Utils::CoroutineDirector;

// A story with five tasks, which become available in this order:
//
//   1 (automatic) -> 2 and 3 (a star each) -> 4 (automatic) -> 5 (the last)
inline RenoJsonContainer SmallStory() {
  const auto task = [](int id, std::vector<TaskId> children, TaskRunType type) {
    return TaskDefinition{TaskId(id), "",       SequenceId(id), type == TaskRunType::User,
                          "star",     children, type,           id < 5 ? 1 : 2};
  };
  const auto bench = [](int id) {
    ObjectDefinition object{.ObjectId = ObjectId(id)};
    for (int i = 0; i < 3; ++i)
      object.Placements.push_back(
          {.PlacementId = PlacementId(id * 10 + i), .ModelId = ModelId(id * 100 + i), .Selectable = true});
    return object;
  };
  constexpr auto kAuto = TaskRunType::Auto, kUser = TaskRunType::User;
  return {.Objects = {bench(7), bench(8), bench(9), {.ObjectId = 6, .EngineId = "floor"}},
          .ObjectGroups = {{1, "Benches", {7, 8}, true}},
          .Tasks = {task(1, {2, 3}, kAuto), task(2, {4}, kUser), task(3, {4}, kUser), task(4, {5}, kAuto),
                    task(5, {}, kUser)},
          .Characters = {{57, "Voru", "best-friend"}, {2, "Guard", "guard"}},
          .TaskGroups = {{1, "Lobby", "", true, false, {1, 2, 3, 4}}, {2, "Garden", "", false, false, {5}}},
          .RewardTaskGroups = {{1, "", {{1}}, {{11, "", 0.5f, {{"coin", 50}}}}}},
          .AssetGroups = {{.AssetGroupId = 3}}};
}

// Replaces the player of the story's scripts. It runs the routine that the test has set for a script, if any,
// and ends one second later.
struct FakeStory : Storyteller {
  int CountHoldersOfPlayersAttention() const override { return locks; }
  Routine PlaySequence(SequenceId id, int startIndex) override {
    played.push_back(startIndex ? fmt::format("{} from {}", id, startIndex) : fmt::to_string(id));
    ++locks;
    if (scripts.contains(id)) co_await scripts[id]();
    co_await Seconds{1};
    --locks;
  }
  void ExecuteSequenceImmediate(SequenceId id, int, int) override {
    played.push_back(fmt::format("{} at once", id));
  }
  Routine ShowMilestoneRewards(std::vector<MilestoneDefinition> passed) override {
    for (const auto& milestone : passed) {
      if (Progression::SetMilestoneReached(milestone.MilestoneId)) continue;
      for (const auto& reward : milestone.Rewards) BalanceManager::Claim(reward);
      co_await Seconds{1};
    }
  }
  void EndAllChatters() override { isChatting = false; }
  void ResumeChatters() override { isChatting = true; }

  std::map<SequenceId, std::function<Routine()>> scripts;
  Notes played;
  int locks = 0;
  bool isChatting = false;
};

// The local stand-in for the cloud. A test can delay its answers.
struct SlowCloud : Services::LocalCloudDatabase {
  using Text = Services::Result<std::optional<std::string>>;

  Services::FutureAnswer<Text> GetRawJson(const std::string& path) override {
    if (!isSilent) return LocalCloudDatabase::GetRawJson(path);
    return delayedAnswers.emplace_back(path, Services::MakeUnfinishedAnswer<Text>()).second;
  }
  void SendDelayedAnswers() {
    isSilent = false;
    for (const auto& [path, answer] : std::exchange(delayedAnswers, {}))
      answer->Finish(GetRawJson(path)->Result());
  }

  bool isSilent = false;
  std::vector<std::pair<std::string, Services::FutureAnswer<Text>>> delayedAnswers;
};

// Fixture for tests of the museum's data. Kill() ends the game at any moment, as if the device was switched
// off.
class DataTest : public Test {
 protected:
  DataTest() { Boot(); }
  ~DataTest() override {
    stage.reset();
    SetReportSink(sink_);
  }

  // Kills the game and starts it again up to the main menu. Only the files survive.
  void Kill() {
    std::map<std::filesystem::path, std::string> disk;
    for (const auto& folder : {DataFolder(), DataFolder() / "services"}) {
      // Reads the preferences last, because the game writes them first and may be writing now.
      for (const auto& file : ListFolder(folder) | std::views::reverse) {
        if (const auto text = ReadText(file)) disk[file] = *text;
      }
    }
    stage.reset();
    for (const auto& [file, text] : disk) ASSERT_TRUE(WriteFile(file, text));
    Boot();
  }

  // Loads the progress. Returns whether there was a save.
  bool Load() {
    const auto loaded = std::make_shared<Zelbrook::Utils::Boxed<bool>>();
    const auto loading = CoroutineDirector::StartCoroutine(Progression::Load(loaded));
    for (int i = 0; i < 40 && loading.Running(); ++i) stage->Step();
    EXPECT_FALSE(loading.Running());
    return loaded->Value();
  }

  void Enter() {
    Load();
    CoroutineDirector::StartCoroutine(TaskManager::BeginTaskGroup({}, false));
    TaskManager::EnqueueIdleTrigger();
    if (story->Idle()) CoroutineDirector::StartCoroutine(TaskManager::CheckTaskQueue());
    Progression::SetInGame(true);
  }

  void Wait(double seconds) {
    stage->Step(0.1, static_cast<int>(seconds * 10));
    AwaitThreads();
  }
  // Waits for the background jobs, because the clock of a test runs much faster than real time.
  void AwaitThreads() {
    EXPECT_TRUE(stage->StepUntil([&] { return !stage->world.Get<Background>().IsBusy(); }));
  }

  static void Buy(TaskId taskId) {
    const TaskDefinition& task = *RenoDatabase::TaskDefinition(taskId);
    ASSERT_TRUE(TaskRunner::TryPay(task));
    CoroutineDirector::StartCoroutine(TaskRunner::ExecuteTask(task));
  }

  static void Earn(const char* currency, int amount) { BalanceManager::Claim({currency, amount}); }
  static int Stars() { return BalanceManager::GetBalance("star"); }
  static int Coins() { return BalanceManager::GetBalance("coin"); }
  static MetagameApi& Bridge() { return RenovationGameApi::Metagame(); }

  static void SignIn() {
    if (!Shared<Services::SignIn>().CurrentUser()) Shared<Services::SignIn>().SignInAnonymously();
    RenovationGameApi::Services().CloudBackendStarted.Raise();
  }

  static std::filesystem::path File(const char* name = "progress.json") { return DataFolder() / name; }
  SaveFile OnDisk() {
    AwaitThreads();
    return ParsedSave::FromText(ReadText(File()).value(), "").save.value();
  }
  std::optional<SaveFile> InCloud() {
    const auto text =
        cloud->LocalCloudDatabase::GetRawJson(PlayerService::GetSaveReference(0))->Result().value;
    return ParsedSave::FromText(text.value_or(""), "").save;
  }

  std::optional<TestWorld> stage;
  FakeStory* story = nullptr;
  SlowCloud* cloud = nullptr;

 private:
  void Boot() {
    UseGameContent();
    stage.emplace();
    Services::ProvideOfflineStandInServices();
    cloud = &Provide<Services::CloudDatabase, SlowCloud>();
    story = &Provide<Storyteller, FakeStory>();
    RenoDatabase::RegisterData(std::make_shared<RenoJsonContainer>(SmallStory()));
    InitializeMuseumData();
  }

  // Ignores reports while the game ends, because `stage` no longer records them then.
  ReportSink sink_ = SetReportSink([](Severity, const std::string&) {});
};

}  // namespace Vantorel::Museum
