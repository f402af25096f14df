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

MuseumTest::~MuseumTest() {
  Quit();
  if (!withPictures) TakeReports("it is not built in");
}

void MuseumTest::StartAtMenu() {
  Start();
  if (!withPictures) MetagameSettings::Current().RegisterSpritesheets.clear();
}

MetagameSettings& MuseumTest::StartPastMenu() {
  StartAtMenu();
  MetagameSettings& museum = MetagameSettings::Current();
  museum.FastDevLaunch = museum.AutoStart = true;
  museum.IntroVideo = 0;
  return museum;
}

void MuseumTest::Resume() {
  StartPastMenu();
  bool isLoaded = false;
  const auto listening = Vantorel::RenovationGame::RenovationGameApi::Metagame().GameStarting.Subscribe(
      [&](bool) { isLoaded = true; });
  driver->WaitUntil("the save", [&] { return isLoaded; }, 60);
}

void MuseumTest::PlayUpTo(std::string_view taskName, int level, int stars) {
  MetagameSettings& museum = StartPastMenu();
  museum.FastForwardEnabled = true;
  museum.FastForwardToTask = Task(taskName).TaskId;
  museum.TaskSubStep = -1;
  driver->WaitUntil("the launch", [] { return MetagameCore::Current()->Completed; }, 60);
  BalanceManager::TryGetCurrency("currentlevel")->SetCurrentBalance(level);
  BalanceManager::TryGetCurrency("star")->SetCurrentBalance(stars);
  ASSERT_TRUE(Progression::Commit());
  TakeReports("Multiple rooms in finish queue");
  Resume();
  driver->WaitUntilIdle();
}

// Repeats the taps, because the impatient player may close the task list before it has opened completely.
void MuseumTest::BeginTask(std::string_view name) {
  const TaskId task = Task(name).TaskId;
  const std::string button = fmt::format("TaskButton{}", task);
  const auto isBegun = [&] { return TaskRunner::IsRunning(task) || TaskManager::TaskComplete(task); };
  for (int tries = 0; !isBegun(); ++tries) {
    ASSERT_LT(tries, 10) << name;
    if (!driver->Find("Hub")) {
      driver->WaitUntilIdle();
      driver->TapAt(driver->WaitFor("TaskListButton/Tasks").ScreenRect().Centre());
    }
    driver->Wait(0.5);
    const auto* hub = Zelbrook::Vtui::VtUserInterface::Instance()->TryGetInstance("iPad");
    const auto* found = hub ? hub->TryGetComponent(button) : nullptr;
    const auto* place = found ? dynamic_cast<const Engine::RectNode*>(&found->Self()) : nullptr;
    if (!App::SimulatedPlayer::CanBeTapped(place)) continue;
    driver->TapAt(place->ScreenRect().Centre());
    driver->WaitUntilHidden("Hub");
    driver->Wait(0.1);
  }
}

const TaskDefinition& MuseumTest::Task(std::string_view name) {
  const auto& tasks = MetagameSettings::Current().RenovationGameData()->Tasks;
  return tasks.at(std::ranges::find(tasks, name, &TaskDefinition::Name) - tasks.begin());
}

int MuseumTest::Balance(const char* currency) {
  return BalanceManager::GetBalance(currency);
}
