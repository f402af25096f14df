#include "tools/DevelopmentBuild.h"

#include "engine/files/Content.h"
#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/levels/AssetsManager.h"
#include "hidden-object/presentation/popups/PopUpManager.h"
#include "museum/data/MetagameSettings.h"
#include "museum/data/tasks/TaskManager.h"
#include "tools/content-bridge/WebBasedTooling.h"
#include "tools/launch/Commands.h"
#include "tools/launch/TaskLoops.h"
#include "tools/museum-debug/DebugLines.h"
#include "utils/CoroutineDirector.h"

namespace Tools {

using namespace Engine;
using namespace Vantorel::Museum;
using Zelbrook::Utils::CoroutineDirector;

namespace {

void OpenContentBridge(const std::string& pageOrigin) {
  auto& bridge =
      Template::Load("tools/web-tooling")->Copy<Vantorel::Tooling::WebBasedTooling>(World::Current().Root());
  if (pageOrigin.empty()) return;
  bridge.Listen(pageOrigin);
  fmt::print("Pages of {} may connect to {}\n", pageOrigin, bridge.Address());
  std::fflush(stdout);
}

TaskId FindTaskId(const std::string& nameOrId, const RenoJsonContainer& content) {
  for (const TaskDefinition& task : content.Tasks) {
    if (nameOrId == task.Name || nameOrId == fmt::to_string(task.TaskId)) return task.TaskId;
  }
  throw std::runtime_error("There is no task " + nameOrId);
}

// A launch that jumps to a task doesn't send the signal that the game has loaded. Without it, the code of the
// hidden-object levels has no player record, so the player would get no energy and no purchases.
Routine SignalGameLoadAfterLaunch() {
  co_await Until(GameIsRunning);
  Vantorel::RenovationGame::RenovationGameApi::Metagame().SignalGameLoad(false);
}

// Plays all tasks without a player: the story's dialogs are answered automatically. A launch that jumps to a
// task turns these automatic answers off, so they are turned on again here.
Routine PlayAllTasksAfterLaunch() {
  co_await Until(GameIsRunning);
  TaskManager::AutomateAllInteraction() = true;
  co_await PlayAllTasksLoop();
}

}  // namespace

void AddContentFolderOfTools() {
  if (const auto screens = FindContent("development/ui/tools.json"))
    AddContentFolder(screens->parent_path().parent_path());
}

static void ApplyLevelOptions(const LaunchOptions& options) {
  auto& levelSettings = HiddenObject::AssetsManager::Instance();
  levelSettings.onPC = options.hasLevelCheats;
  levelSettings.debugVersion = options.debugVersion;
}

void ApplyLaunchOptions(const LaunchOptions& options) {
  ApplyLevelOptions(options);
  MetagameSettings& settings = MetagameSettings::Current();
  JsonReader reader("--set");
  reader.ReadAndReportUnknownMembers(options.museumSettings, settings);
  if (reader.HasProblems()) throw std::runtime_error("A setting of the museum is wrong");
  if (!options.task.empty())
    settings.FastForwardToTask = FindTaskId(options.task, *settings.RenovationGameData());
  if (settings.WebToolingMode) settings.UserInterfaceTemplate = "tools/user-interface";
  settings.AdditionalDevUiElements.emplace_back("DebugButton");
}

void StartDeveloperTools(const LaunchOptions& options) {
  const MetagameSettings& settings = MetagameSettings::Current();
  HiddenObject::PopUpManager::Instance()->Register(HiddenObject::PopUpKind::AdminDebug, "tools/admin");
  if (settings.WebToolingMode) OpenContentBridge(options.pageOrigin);
  if (options.showsDebugLines) World::Current().Root().AddChild<SpaceNode>("DebugLines").Add<DebugLines>();
  if (!options.task.empty()) CoroutineDirector::StartCoroutine(SignalGameLoadAfterLaunch());
  if (settings.AutomaticallyPlayAllTasks) CoroutineDirector::StartCoroutine(PlayAllTasksAfterLaunch());
  for (const std::string& call : options.commands) RunCommand(call);
}

}  // namespace Tools
