#include "museum/launch/GameLaunchProcess.h"

#include "engine/render/Sprite.h"
#include "engine/scene/World.h"
#include "engine/space/Camera.h"
#include "engine/space/PreloadMeshes.h"
#include "game-bridge/LoadableBehaviour.h"
#include "game-bridge/RenovationGameApi.h"
#include "museum/assets/downloads/MethodThrottler.h"
#include "museum/assets/sheets/BundledAssets.h"
#include "museum/data/MetagameState.h"
#include "museum/data/account/FacebookManager.h"
#include "museum/data/analytics/EventConverter.h"
#include "museum/data/balances/BalanceManager.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/data/content/UpgradeGroups.h"
#include "museum/data/save/Progression.h"
#include "museum/data/tasks/TaskManager.h"
#include "museum/launch/Chapters.h"
#include "museum/launch/HandOff.h"
#include "museum/launch/RootScreens.h"
#include "museum/scripting/Screens.h"
#include "museum/scripting/SequenceRunner.h"
#include "museum/scripting/chatter/ChatterChecker.h"
#include "museum/world/camera/SimpleCameraMovement.h"
#include "museum/world/characters/WorldCharacterManager.h"
#include "museum/world/furnishing/MuseumFurnisher.h"
#include "museum/world/rooms/MuseumBuildingManager.h"
#include "museum/world/sound/MetagameMusicManager.h"
#include "museum/world/streaming/ZoneSpritesheetStreamer.h"
#include "services/cloud/RemoteConfig.h"
#include "ui/Turns.h"
#include "ui/VtUserInterface.h"
#include "utils/CoroutineDirector.h"
#include "utils/Parsing.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace RenovationGame;
using namespace Zelbrook::Utils;
using DataLoading::LoadableBehaviour;
using Zelbrook::Vtui::Asker;
using Zelbrook::Vtui::Turn;
using Zelbrook::Vtui::VtUserInterface;

namespace {

constexpr double kLongestStep = 90, kLongestFetch = 5;
constexpr double kBarRefreshSeconds = 0.1, kSecondsPerText = 5, kWayInSeconds = 1.5, kMenuEntranceSeconds = 1;
constexpr int kSecondsOfADay = 86'400, kLastSubStep = 200;
constexpr float kSlowestStory = 0.25f, kFastestStory = 4;
constexpr std::array kPreloadTexts{"Hanging the paintings...",    "Dusting the statues...",
                                   "Polishing the antiques...",   "Resting the mummies...",
                                   "Excavating the artifacts...", "Clearing the cobwebs..."};

// Loaders are residents, named by their nodes.
std::vector<Ref<LoadableBehaviour>> FindLoaders(const std::vector<std::string>& names) {
  std::vector<Ref<LoadableBehaviour>> loaders;
  for (const std::string& name : names) {
    const Node* node = World::Current().Root().FindDeep(name);
    if (auto* loader = node ? node->Get<LoadableBehaviour>() : nullptr) {
      loaders.emplace_back(loader);
    } else {
      ReportError("There is no loader {}", name);
    }
  }
  return loaders;
}

void GiveUnlimitedCurrency(const DeveloperSettings& settings) {
  if (!settings.WebToolingMode && !settings.UnlimitedCurrency) return;
  for (const std::string& id : settings.CurrenciesToMakeUnlimited) {
    if (Currency* currency = BalanceManager::TryGetCurrency(id)) currency->GiveUnlimitedTime(kSecondsOfADay);
  }
}

// Whoever jumps ahead may pass the task that fetches a room's pictures.
Routine DownloadAllSpritesheets(const MetagameSettings& settings) {
  const bool isWanted = settings.AutoDownloadAllSpritesheets || settings.FastForwardEnabled;
  if (!isWanted || settings.AssetBundlesGroups.empty()) return {};
  return Screens::OpenAndWait(
      Screens::Find("AssetPackLoaderAutoUpdate"),
      std::make_shared<AssetPackIntent>(settings.AssetBundlesGroups.front().GetBundleNames()));
}

// What the museum shows first goes to the graphics card while the player looks at the menu. Nobody waits for
// it: what is drawn sooner arrives then.
Routine SendPicturesAhead() {
  co_await RealSeconds{kMenuEntranceSeconds};
  std::vector textures{LoadSprite("characters/bubble")->texture};
  for (const SpritesheetRef& sheet : BundledAssets::Spritesheets()) {
    if (const auto& texture = sheet->GetTexture()) textures.push_back(texture);
  }
  co_await PreloadMeshes(std::move(textures));
}

// Lets the menu play its entrance in a hurry.
Routine FastForwardLaunchMenu() {
  constexpr double kSpeed = 10, kEntranceSeconds = 3;
  World::Current().clock.scale = kSpeed;
  co_await Seconds{kEntranceSeconds};
  World::Current().clock.scale = 1;
}

}  // namespace

struct GameLaunchProcess::Step {
  // A step that waits for the player may take as long as they do. Any other is left behind after a while.
  enum WaitsFor { Machine, Player };

  const char* name;
  Routine (GameLaunchProcess::*run)();
  WaitsFor waitsFor;
  std::vector<int> checkpoints;  // reached at its end
};

Routine GameLaunchProcess::PerformPreGameLoading() {
  using Self = GameLaunchProcess;
  static const Step steps[]{
      {"starting up", &Self::StartUp, Step::Player, {}},
      {"reading the story", &Self::SetupInitialRenoDatabase, Step::Machine, {1}},
      {"the first loaders", &Self::ProcessPreGameLoaders, Step::Machine, {2, 3}},
      {"registering assets", &Self::RegisterBundledAssets, Step::Machine, {}},
      {"the cloud's values", &Self::LoadRemoteConfigs, Step::Machine, {}},
      {"creating the museum", &Self::CreateGameSystems, Step::Machine, {}},
      {"looking for missing parts", &Self::StopUnlessComplete, Step::Player, {4}},
      {"preloading", &Self::PreloadInitialAssets, Step::Machine, {5}},
      {"the main menu", &Self::WaitOnMainMenu, Step::Player, {6}},
      {"loading the save", &Self::LoadSavedGame, Step::Player, {7}},
      {"showing the museum", &Self::ShowMuseum, Step::Machine, {8}},
      {"leaving the menu", &Self::TransitionMenuToGame, Step::Machine, {}},
      {"entering the game", &Self::EnterGame, Step::Player, {}},
      {"the last loaders", &Self::ProcessPostGameLoaders, Step::Machine, {9}},
  };
  reports_.LogLoadingEvent(0);
  for (const Step& step : steps) {
    co_await Run(step);
    if (World::Current().IsQuitting()) co_return;
    for (const int checkpoint : step.checkpoints) reports_.LogLoadingEvent(checkpoint);
  }
}

Routine GameLaunchProcess::Run(const Step& step) {
  const auto running = CoroutineDirector::StartCoroutine((this->*step.run)());
  const double limit = GameClock().realNow + kLongestStep;
  co_await Until(
      [&] { return !running.Running() || (step.waitsFor == Step::Machine && GameClock().realNow > limit); });
  if (running.Running()) ReportError("The launch no longer waits for {}", step.name);
}

// A step that was left behind must not bring the bar back over the menu or the museum.
void GameLaunchProcess::ShowProgress(float progress, const std::string& text) const {
  if (!mainMenuOutwardTransition_) SetLoadingScreen(progress, text);
}

Routine GameLaunchProcess::StartUp() {
  const auto reading = CoroutineDirector::StartCoroutine(settings_.PreloadGameData());
  SetupUserInterface();
  ShowProgress(0, "Starting Up...");
  co_await CheckForInternet(pingAddress_);
  co_await Until([&] { return !reading.Running(); });
}

Routine GameLaunchProcess::SetupInitialRenoDatabase() {
  InitializeGameChapters(*settings_.RenovationGameData());
  if (settings_.WebToolingMode) co_return;
  RenoJsonContainer::Register(settings_.RenovationGameData());
  FindUpgradeGroups(settings_.explicitUpgradeObjectGroups);
}

Routine GameLaunchProcess::ProcessPreGameLoaders() {
  return LoadableBehaviour::ProcessLoading(FindLoaders(settings_.PreMetagameLoaders));
}

Routine GameLaunchProcess::RegisterBundledAssets() {
  if (settings_.WebToolingMode || !settings_.EnableSpritesheets) co_return;
  for (const std::string& file : settings_.RegisterSpritesheets) {
    if (const SpritesheetRef sheet = Spritesheet::Load(file)) BundledAssets::RegisterSpritesheet(sheet);
  }
  for (const std::string& file : settings_.RegisterMeshBatches)
    BundledAssets::RegisterMeshes(*LoadMeshBatch(file));
  co_await BundledAssets::UpdateAssetPacks();
  co_await BundledAssets::RegisterAssetPackSpritesheets(
      [this](float share) { ShowProgress(0.2f + 0.1f * share, "Loading..."); });
}

Routine GameLaunchProcess::LoadRemoteConfigs() {
  if (settings_.DeveloperMode) co_return;
  auto& config = Shared<Services::RemoteConfig>();
  co_await Services::WaitAtMost(kLongestFetch, config.FetchAndActivate());
  const auto speed = Parsing::TryParse<float>(config.AllValues()["GameSpeed"]);
  if (speed && *speed >= kSlowestStory && *speed <= kFastestStory) settings_.MetagameSpeed = *speed;
}

Routine GameLaunchProcess::CreateGameSystems() {
  systems_ = MuseumSystems::Create();
  root_.Add<HandOff>().Serve(systems_);
  AttachInitialEventListeners();
  co_await systems_.ZoneStreamer->AddRegisteredSheets();
}

void GameLaunchProcess::AttachInitialEventListeners() {
  if (settings_.WebToolingMode) return;
  RenovationGameApi::Services().HandleEventFromCoreGame.Subscribe(root_, EventConverter::ConvertAndLogEvent);
}

// Before the save is loaded: what is missing here would be missing in the next save as well.
Routine GameLaunchProcess::StopUnlessComplete() {
  constexpr std::array kCurrencies{BalanceManager::kStars, BalanceManager::kCoins, BalanceManager::kEnergy,
                                   BalanceManager::kLevel};
  const bool isComplete =
      (settings_.WebToolingMode || RenoDatabase::TaskGroup(settings_.RootTaskGroupId, "Launch game")) &&
      systems_.MainMetagameContainer && std::ranges::all_of(kCurrencies, BalanceManager::TryGetCurrency) &&
      std::ranges::none_of(FindLoaders(settings_.PreMetagameLoaders),
                           [](const auto& loader) { return loader->Failed; });
  if (!isComplete) co_await ShowFatalError();
}

Routine GameLaunchProcess::PreloadInitialAssets() {
  if (!settings_.SkipAssetPreload) {
    const auto preloading = CoroutineDirector::StartCoroutine(systems_.Furnisher->PreloadCurrentSetup());
    for (const double start = GameClock().now; preloading.Running();) {
      const auto turn = static_cast<size_t>((GameClock().now - start) / kSecondsPerText);
      ShowProgress(0.3f + 0.6f * systems_.Furnisher->PreloadProgress,
                   kPreloadTexts[turn % kPreloadTexts.size()]);
      co_await Seconds{kBarRefreshSeconds};
    }
  }
  ShowProgress(1, "Finishing Up...");
}

Routine GameLaunchProcess::WaitOnMainMenu() {
  VtUserInterface& ui = *VtUserInterface::Instance();
  mainMenuOutwardTransition_ = std::make_shared<WaitForResult<TransitionType>>();
  const auto chosen = std::make_shared<WaitForContinue>();
  if (!settings_.AutoStart) {
    const auto menu = std::make_shared<PreGameMenuIntent>();
    menu->ContinueToGame = [chosen] { chosen->Continue(); };
    menu->ReadyCallback = mainMenuOutwardTransition_;
    menu->FacebookManager = root_.Get<FacebookManager>();
    ui.TriggerOpen(settings_.InitialLoadingScreenUi, menu);
    CoroutineDirector::StartCoroutine(SendPicturesAhead());
  }
  if (settings_.WebToolingMode || settings_.AutoClickPlayButton) {
    co_await FastForwardLaunchMenu();
  } else {
    co_await DownloadAllSpritesheets(settings_);
    if (!settings_.AutoStart) {
      const Subscription leaving =
          ui.OnUnhandledBackButton.Subscribe([] { CoroutineDirector::StartCoroutine(PromptQuit()); });
      co_await chosen;
      co_return;
    }
    SequenceRunner::BaseTimeScale() = settings_.MetagameSpeed;
  }
  ui.Close(settings_.InitialLoadingScreenUi);
}

Routine GameLaunchProcess::LoadSavedGame() {
  if (settings_.WebToolingMode) co_return;  // and with nothing loaded, nothing is saved either
  if (settings_.StartAsNewGame || settings_.FastForwardEnabled) co_return Progression::SkipLoad();
  const auto loaded = std::make_shared<Boxed<bool>>(false);
  co_await Progression::Load(loaded);
  reports_.loadedFromSavedGame = loaded->Value();
  co_await Until([] { return !MethodThrottler::HasMethodsInQueue(); });
}

// The whole room, as after a task. Loading the game has pointed the camera at her, who may stand in a corner.
void GameLaunchProcess::LookAtHerRoom() const {
  const Vec3 her = systems_.CharacterManager->GetPosition(CharacterDefinition::kMainCharacterId);
  if (const RoomDefinition* room = systems_.BuildingManager->GetRoomFromPoint(her))
    systems_.Camera->SetPosition(room->CalculateBounds().Centre(), true);
}

Routine GameLaunchProcess::ShowMuseum() {
  GiveUnlimitedCurrency(settings_);
  systems_.Furnisher->ApplyPreload();
  if (reports_.loadedFromSavedGame) LookAtHerRoom();
  systems_.Camera->Cam->SetEnabled(true);
  co_return;
}

Routine GameLaunchProcess::TransitionMenuToGame() {
  const bool loaded = reports_.loadedFromSavedGame;
  mainMenuOutwardTransition_->Continue(settings_.FastForwardEnabled ? TransitionType::Fast
                                       : loaded                     ? TransitionType::Continue
                                                                    : TransitionType::NewGame);
  if (loaded && Screens::IsVisible(Screens::Find(settings_.InitialLoadingScreenUi)))
    co_await Seconds{kWayInSeconds};
  ResumeMusic();
}

// That of a saved game plays since it was loaded.
void GameLaunchProcess::ResumeMusic() {
  const bool isSwitchedOn = RenovationGameApi::Metagame().AudioSettings.MusicEnabled.Value();
  if (!MetagameMusicManager::IsPlaying()) MetagameMusicManager::ResumeMetagameMusic(isSwitchedOn ? 1 : 0);
}

Routine GameLaunchProcess::EnterGame() {
  if (settings_.WebToolingMode) co_return;
  const TaskGroupDefinition& rootGroup = *RenoDatabase::TaskGroup(settings_.RootTaskGroupId);
  TaskManager::AutomateAllInteraction() = false;
  if (settings_.FastForwardEnabled && settings_.FastForwardToTask >= 1) {
    const int subStep = settings_.TaskSubStep;
    SetupUi(false);
    TaskManager::BeginTaskGroupImmediate(rootGroup);
    TaskManager::FastForwardToTask(settings_.FastForwardToTask, subStep, subStep != -1,
                                   subStep > kLastSubStep);
  } else {
    co_await BeginStory(rootGroup);
  }
  TaskManager::EnqueueIdleTrigger();
  if (systems_.ChatterManager->SequenceExecutor->Idle())
    CoroutineDirector::StartCoroutine(TaskManager::CheckTaskQueue());
  systems_.ChatterManager->SetEnabled(true);
  Progression::SetInGame(true);
}

Routine GameLaunchProcess::BeginStory(TaskGroupDefinition rootGroup) {
  MetagameApi& bridge = RenovationGameApi::Metagame();
  const bool firstRun = TaskManager::CompletedTaskCount() == 0,
             automatic = settings_.AutomaticallyPlayAllTasks;
  if (firstRun && !automatic) co_await ShowIntroVideo();
  SetupUi(firstRun);
  bridge.SignalGameLoad(firstRun);
  SetupOnloadUI(firstRun);
  if (!automatic) co_await bridge.RunPregameRoutines(firstRun);
  TaskManager::AutomateAllInteraction() = automatic;
  Turn story;
  if (firstRun) co_await story.Await(Asker::Story);  // after what the player may have opened already
  CoroutineDirector::StartCoroutine(TaskManager::BeginTaskGroup(std::move(rootGroup), firstRun || automatic));
}

Routine GameLaunchProcess::ProcessPostGameLoaders() {
  return LoadableBehaviour::ProcessLoading(FindLoaders(settings_.PostMetagameLoaders));
}

}  // namespace Vantorel::Museum
