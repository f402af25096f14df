/*
 * Starts and restarts the whole game with the museum for the tests that derive from this fixture.
 * Each kind of start builds on a simpler one: ResumeGame() and StartAtTask() go through
 * StartWithoutMenu(), which goes through StartAtMenu(). The settings are changed only after
 * Start(), through MetagameSettings::Current(). StartAtTask() launches twice, first to complete
 * the earlier tasks and save, then to play from that save. BeginTask() afterwards taps like a
 * player, so it needs a running game.
 */
#include "app/MuseumTest.h"

#include "engine/scene/World.h"
#include "game-bridge/RenovationGameApi.h"
#include "museum/data/balances/BalanceManager.h"
#include "museum/data/save/Progression.h"
#include "museum/data/tasks/TaskManager.h"
#include "museum/data/tasks/TaskRunner.h"
#include "museum/launch/MetagameCore.h"
#include "ui/UiComponentId.h"
#include "ui/VtUserInterface.h"

using namespace Vantorel::Museum;

namespace {

// The list goes by two names: the simulated player finds it by this one, and the user interface
// looks up its instance by kAddressOfTaskList.
constexpr char kTaskList[] = "Hub";
constexpr char kHarmlessWarning[] = "Multiple rooms in finish queue";

// Returns the button that starts the task, even if the task list is closed. Returns null if the list has
// never been opened or doesn't contain the task.
const Engine::RectNode* FindButtonInTaskList(TaskId task) {
  constexpr char kAddressOfTaskList[] = "iPad";
  const auto* taskList = Zelbrook::Vtui::VtUserInterface::Instance()->TryGetInstance(kAddressOfTaskList);
  const auto* button = taskList ? taskList->TryGetComponent(fmt::format("TaskButton{}", task)) : nullptr;
  return button ? dynamic_cast<const Engine::RectNode*>(&button->Self()) : nullptr;
}

}  // namespace

MuseumTest::~MuseumTest() {
  // Quits first, so that the filter below also catches warnings that are logged while the game
  // shuts down.
  Quit();
  if (!withPictures) RemoveWarningsContaining("it is not built in");
}

void MuseumTest::StartAtMenu() {
  Start();
  if (!withPictures) MetagameSettings::Current().RegisterSpritesheets.clear();
}

void MuseumTest::StartWithoutMenu() {
  StartAtMenu();
  MetagameSettings& museum = MetagameSettings::Current();
  museum.FastDevLaunch = museum.AutoStart = true;
  museum.IntroVideo = 0;
}

void MuseumTest::ResumeGame() {
  StartWithoutMenu();
  bool isLoaded = false;
  const auto listening = Vantorel::RenovationGame::RenovationGameApi::Metagame().GameStarting.Subscribe(
      [&](bool) { isLoaded = true; });
  player->WaitUntil("the save", [&] { return isLoaded; }, 60);
}

// Changes the settings so that the game starts at this task. The game completes all earlier tasks by itself
// during the launch.
static void CompleteEarlierTasksAtLaunch(TaskId task) {
  constexpr int kStopBeforeTask = -1;
  MetagameSettings& museum = MetagameSettings::Current();
  museum.FastForwardEnabled = true;
  museum.FastForwardToTask = task;
  museum.TaskSubStep = kStopBeforeTask;
}

// The balances are set after the first launch and committed, because ResumeGame() then starts the
// game anew and would lose anything unsaved.
void MuseumTest::StartAtTask(std::string_view taskName, int currentLevel, int starBalance) {
  StartWithoutMenu();
  CompleteEarlierTasksAtLaunch(Task(taskName).TaskId);
  player->WaitUntil("the launch", [] { return MetagameCore::Current()->Completed; }, 60);
  BalanceManager::TryGetCurrency("currentlevel")->SetCurrentBalance(currentLevel);
  BalanceManager::TryGetCurrency("star")->SetCurrentBalance(starBalance);
  ASSERT_TRUE(Progression::CommitSave());
  RemoveWarningsContaining(kHarmlessWarning);
  ResumeGame();
  player->ReactToScreensUntilIdle();
}

// Repeats the taps, because ImpatientSimulatedPlayer may close the task list before it has opened completely.
void MuseumTest::BeginTask(std::string_view name) {
  const TaskId task = Task(name).TaskId;
  // A short task can end between two checks, so a completed task counts as begun too.
  const auto hasBegun = [&] { return TaskRunner::IsRunning(task) || TaskManager::TaskComplete(task); };
  for (int tries = 0; !hasBegun(); ++tries) {
    ASSERT_LT(tries, 10) << name;
    const bool isTaskListOpen = player->Find(kTaskList) != nullptr;
    if (!isTaskListOpen) {
      player->ReactToScreensUntilIdle();
      player->TapAt(player->WaitFor("TaskListButton/Tasks").ScreenRect().Centre());
    }
    player->Wait(0.5);
    const Engine::RectNode* button = FindButtonInTaskList(task);
    // The button can be null, or found in a list that is closed or still opening. In these cases
    // nothing is tapped and the next of the ten tries looks again.
    if (!App::SimulatedPlayer::CanBeTapped(button)) continue;
    player->TapAt(button->ScreenRect().Centre());
    player->WaitUntilHidden(kTaskList);
    player->Wait(0.1);
  }
}

const TaskDefinition& MuseumTest::Task(std::string_view name) {
  const auto& tasks = MetagameSettings::Current().RenovationGameData()->Tasks;
  // For an unknown name, the index equals the number of tasks, so at() throws instead of reading
  // past the end.
  return tasks.at(std::ranges::find(tasks, name, &TaskDefinition::Name) - tasks.begin());
}

int MuseumTest::Balance(const char* currency) {
  return BalanceManager::GetBalance(currency);
}
