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
#include "services/local/SimulatedStorage.h"
#include "support/TestWorld.h"
#include "utils/CoroutineDirector.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace RenovationGame;
using namespace testing;
using Zelbrook::Utils::CoroutineDirector;
using RunningCoroutine = Zelbrook::Utils::CoroutinePlus;

// A story with five tasks, which become available in this order:
//
//   1 (automatic) -> 2 and 3 -> 4 (automatic) -> 5
//
// The player starts tasks 2, 3 and 5 and pays one star for each.
inline RenoJsonContainer MakeSampleStory() {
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

// Replaces the component that plays the story's scripts. For each script, it runs the routine that the test
// has set, if any, and ends one second later.
struct FakeStoryteller : Storyteller {
  int CountForegroundScriptsAndScreens() const override { return locks; }
  Routine PlaySequence(SequenceId id, int startIndex) override {
    played.push_back(startIndex ? fmt::format("{} from {}", id, startIndex) : fmt::to_string(id));
    ++locks;
    if (scripts.contains(id)) co_await scripts[id]();
    co_await Seconds{1};
    --locks;
  }
  void ExecuteSequenceImmediate(SequenceId id, int /*startIndex*/, int /*endIndex*/) override {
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
struct FakeCloudWithDelays : Services::SimulatedCloudDatabase {
  using Text = Services::Result<std::optional<std::string>>;

  Services::FutureAnswer<Text> GetRawJson(const std::string& path) override {
    if (!isSilent) return SimulatedCloudDatabase::GetRawJson(path);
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

// Fixture for tests of the museum's data.
class MuseumDataTest : public Test {
 protected:
  MuseumDataTest() { StartGame(); }
  ~MuseumDataTest() override {
    stage.reset();
    SetReportSink(previousReportSink_);
  }

  // Ends the game as if the device was switched off, and starts it again up to the main menu. Only the files
  // survive.
  void KillAndRestartGame() {
    std::map<std::filesystem::path, std::string> filesAtKill;
    for (const auto& folder : {DataFolder(), DataFolder() / "services"}) {
      // Another thread may be writing these files now: first preferences.json, then progress.json. Reading
      // them in the reverse order ensures that the copied preferences are not older than the copied progress.
      for (const auto& file : ListFolder(folder) | std::views::reverse) {
        if (const auto text = ReadText(file)) filesAtKill[file] = *text;
      }
    }
    stage.reset();
    for (const auto& [file, text] : filesAtKill) ASSERT_TRUE(WriteFile(file, text));
    StartGame();
  }

  // Returns whether there was a save.
  bool LoadSaveFileIfItExists() {
    const auto hasLoaded = std::make_shared<Zelbrook::Utils::Boxed<bool>>();
    const auto loading = CoroutineDirector::StartCoroutine(Progression::Load(hasLoaded));
    for (int i = 0; i < 40 && loading.Running(); ++i) stage->Step();
    const bool isStillLoading = loading.Running();
    if (isStillLoading) ADD_FAILURE() << "the save was not loaded in time";
    return hasLoaded->Value();
  }

  // Loads the save and starts the story.
  void EnterMuseum() {
    LoadSaveFileIfItExists();
    CoroutineDirector::StartCoroutine(TaskManager::BeginTaskGroup({}, false));
    TaskManager::EnqueueIdleTrigger();
    if (story->Idle()) CoroutineDirector::StartCoroutine(TaskManager::CheckTaskQueue());
    Progression::SetInGame(true);
  }

  void Wait(double seconds) {
    stage->Step(0.1, static_cast<int>(seconds * 10));
    WaitForBackgroundThreads();
  }
  // Waits for the background jobs, because the clock of a test runs much faster than real time.
  void WaitForBackgroundThreads() {
    ASSERT_TRUE(stage->StepUntil([&] { return !stage->world.Get<Background>().HasUnfinishedJobs(); }));
  }

  static void PayAndStartTask(TaskId taskId) {
    const TaskDefinition& task = *RenoDatabase::TaskDefinition(taskId);
    const bool isPaid = TaskRunner::TryPay(task);
    if (!isPaid) FAIL() << "the player can't pay for task " << taskId.number;
    CoroutineDirector::StartCoroutine(TaskRunner::ExecuteTask(task));
  }

  static void Earn(const char* currency, int amount) { BalanceManager::Claim({currency, amount}); }
  static int StarBalance() { return BalanceManager::GetBalance("star"); }
  static int CoinBalance() { return BalanceManager::GetBalance("coin"); }
  static MetagameApi& Metagame() { return RenovationGameApi::Metagame(); }

  static void SignIn() {
    if (!Shared<Services::SignIn>().CurrentUser()) Shared<Services::SignIn>().SignInAnonymously();
    RenovationGameApi::Services().CloudBackendStarted.Raise();
  }

  static std::filesystem::path DataFile(const char* name = "progress.json") { return DataFolder() / name; }
  SaveFile ReadSaveFromDisk() {
    WaitForBackgroundThreads();
    return ParsedSave::FromText(ReadText(DataFile()).value(), "").save.value();
  }
  std::optional<SaveFile> ReadSaveFromCloud() {
    const auto text =
        cloud->SimulatedCloudDatabase::GetRawJson(PlayerService::GetSaveReference(0))->Result().value;
    return ParsedSave::FromText(text.value_or(""), "").save;
  }

  std::optional<TestWorld> stage;
  FakeStoryteller* story = nullptr;
  FakeCloudWithDelays* cloud = nullptr;

 private:
  void StartGame() {
    UseRealGameContent();
    stage.emplace();
    Services::ProvideOfflineStandInServices();
    cloud = &CreateSharedObject<Services::CloudDatabase, FakeCloudWithDelays>();
    story = &CreateSharedObject<Storyteller, FakeStoryteller>();
    RenoDatabase::RegisterData(std::make_shared<RenoJsonContainer>(MakeSampleStory()));
    InitializeMuseumData();
  }

  // Ignores warnings that are reported while the destructor of this test ends the game. Earlier warnings are
  // recorded in `stage->reports`.
  ReportSink previousReportSink_ = SetReportSink([](Severity, const std::string&) {});
};

}  // namespace Vantorel::Museum
