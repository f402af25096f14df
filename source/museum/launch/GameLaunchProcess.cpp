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
#include "museum/launch/MuseumLevelTransition.h"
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
#include "ui/PlayerActivityStack.h"
#include "ui/VtUserInterface.h"
#include "utils/CoroutineDirector.h"
#include "utils/Parsing.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace RenovationGame;
using namespace Zelbrook::Utils;
using DataLoading::LoadableBehaviour;
using Zelbrook::Vtui::PlayerActivity;
using Zelbrook::Vtui::ScopedActivity;
using Zelbrook::Vtui::VtUserInterface;

namespace {

constexpr double kMaxStepSeconds = 90, kFetchTimeoutSeconds = 5;
constexpr double kBarRefreshSeconds = 0.1, kSecondsPerText = 5, kMenuZoomSeconds = 1.5,
                 kMenuEntranceSeconds = 1;
constexpr int kSecondsPerDay = 86'400, kLastSubStep = 200;
constexpr float kMinStorySpeed = 0.25f, kMaxStorySpeed = 4;
constexpr std::array kPreloadTexts{"Hanging the paintings...",    "Dusting the statues...",
                                   "Polishing the antiques...",   "Resting the mummies...",
                                   "Excavating the artifacts...", "Clearing the cobwebs..."};

LoadableBehaviour* FindLoader(const std::string& nodeName) {
  const Node* node = World::Current().Root().FindDeep(nodeName);
  return node ? node->Get<LoadableBehaviour>() : nullptr;
}

// Finds the loaders by the names of their nodes. Names without a loader are reported and left out.
std::vector<Ref<LoadableBehaviour>> FindLoaders(const std::vector<std::string>& nodeNames) {
  std::vector<Ref<LoadableBehaviour>> loaders;
  for (const std::string& name : nodeNames) {
    if (LoadableBehaviour* loader = FindLoader(name)) {
      loaders.emplace_back(loader);
    } else {
      ReportError("There is no loader with the name \"{}\"", name);
    }
  }
  return loaders;
}

void GiveUnlimitedCurrency(const DeveloperSettings& settings) {
  if (!settings.WebToolingMode && !settings.UnlimitedCurrency) return;
  for (const std::string& id : settings.CurrenciesToMakeUnlimited) {
    if (Currency* currency = BalanceManager::TryGetCurrency(id)) currency->GiveUnlimitedTime(kSecondsPerDay);
  }
}

// Downloads the first group of asset packs if the settings demand it. This is also necessary for a jump to a
// later task: the jump may skip the task that downloads the pictures of a room.
Routine DownloadAllSpritesheets(const MetagameSettings& settings) {
  const bool isWanted = settings.AutoDownloadAllSpritesheets || settings.FastForwardEnabled;
  if (!isWanted || settings.AssetBundlesGroups.empty()) return {};
  return Screens::OpenAndWait(
      Screens::Find("AssetPackLoaderAutoUpdate"),
      std::make_shared<AssetPackIntent>(settings.AssetBundlesGroups.front().GetBundleNames()));
}

// Sends the museum's pictures and meshes to the graphics card while the player looks at the main menu. The
// launch doesn't wait for this, because everything that is still missing is sent when it is first drawn.
Routine PreloadPicturesOnGraphicsCard() {
  co_await RealSeconds{kMenuEntranceSeconds};
  std::vector textures{LoadSprite("characters/bubble")->texture};
  for (const SpritesheetRef& sheet : BundledAssets::Spritesheets()) {
    if (const auto& texture = sheet->GetTexture()) textures.push_back(texture);
  }
  co_await PreloadAllMeshTexturesAndShaders(std::move(textures));
}

// Runs the game ten times faster while the main menu appears. `seconds` is measured in game time.
Routine FastForwardLaunchMenu(double seconds) {
  constexpr double kSpeed = 10;
  World::Current().clock.scale = kSpeed;
  co_await Seconds{seconds};
  World::Current().clock.scale = 1;
}

void SetDialogsAnsweredAutomatically(bool isAutomatic) {
  TaskManager::AutomateAllInteraction() = isAutomatic;
}

}  // namespace

struct GameLaunchProcess::Step {
  // If a step with a time limit takes longer than kMaxStepSeconds, the launch continues with the next one.
  // Steps that may have to wait for the player have no time limit.
  enum TimeLimit { HasTimeLimit, NoTimeLimit };

  const char* name;
  Routine (GameLaunchProcess::*run)();
  TimeLimit timeLimit;
  std::vector<int> checkpoints = {};  // reported to analytics when the step has ended
};

using Launch = GameLaunchProcess;

// The steps in the order in which they run.
const std::vector<Launch::Step> Launch::kSteps{
    {"starting up", &Launch::StartUp, Step::NoTimeLimit},
    // Reads the tasks, characters and furniture of the museum's renovation.
    {"reading the story", &Launch::SetupInitialRenoDatabase, Step::HasTimeLimit, {1}},
    // The setting PreMetagameLoaders names the component that loads the hidden-object levels.
    {"the first loaders", &Launch::ProcessPreGameLoaders, Step::HasTimeLimit, {2, 3}},
    {"registering assets", &Launch::RegisterBundledAssets, Step::HasTimeLimit},
    {"the cloud's values", &Launch::LoadRemoteConfigs, Step::HasTimeLimit},
    {"creating the museum", &Launch::CreateGameSystems, Step::HasTimeLimit},
    {"looking for missing parts", &Launch::QuitIfPartsOfGameAreMissing, Step::NoTimeLimit, {4}},
    {"preloading", &Launch::PreloadInitialAssets, Step::HasTimeLimit, {5}},
    {"the main menu", &Launch::WaitOnMainMenu, Step::NoTimeLimit, {6}},
    {"loading the save", &Launch::LoadSavedGame, Step::NoTimeLimit, {7}},
    {"showing the museum", &Launch::ShowMuseum, Step::HasTimeLimit, {8}},
    {"leaving the menu", &Launch::TransitionMenuToGame, Step::HasTimeLimit},
    {"entering the game", &Launch::EnterGame, Step::NoTimeLimit},
    // Runs the components that the setting PostMetagameLoaders names.
    {"the last loaders", &Launch::ProcessPostGameLoaders, Step::HasTimeLimit, {9}},
};

GameLaunchProcess::GameLaunchProcess(Node& root, MuseumSystems& systems, std::string pingAddress)
    : root_(root), systems_(systems), pingAddress_(std::move(pingAddress)) {}

Routine GameLaunchProcess::PerformPreGameLoading() {
  reports_.LogLoadingEvent(0);
  for (const Step& step : kSteps) {
    co_await RunStep(step);
    if (World::Current().IsGameQuitting()) co_return;
    for (const int checkpoint : step.checkpoints) reports_.LogLoadingEvent(checkpoint);
  }
}

Routine GameLaunchProcess::RunStep(const Step& step) {
  const auto running = CoroutineDirector::StartCoroutine((this->*step.run)());
  const double deadline = GameClock().realNow + kMaxStepSeconds;
  const auto isOverdue = [&] {
    return step.timeLimit == Step::HasTimeLimit && GameClock().realNow > deadline;
  };
  co_await Until([&] { return !running.Running() || isOverdue(); });
  if (running.Running()) ReportError("The launch no longer waits for {}", step.name);
}

// Updates the loading bar. Does nothing once the main menu has been reached, because a step that took too
// long may still be running and would show the bar again.
void GameLaunchProcess::ShowProgress(float progress, const std::string& text) const {
  if (!hasReachedMenu_) SetLoadingScreen(progress, text);
}

Routine GameLaunchProcess::StartUp() {
  const auto reading = CoroutineDirector::StartCoroutine(settings_.ReadGameDataFileInBackground());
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
      [this](float fraction) { ShowProgress(0.2f + 0.1f * fraction, "Loading..."); });
}

Routine GameLaunchProcess::LoadRemoteConfigs() {
  if (settings_.DeveloperMode) co_return;
  auto& config = Shared<Services::RemoteConfig>();
  co_await Services::WaitAtMost(kFetchTimeoutSeconds, config.FetchAndActivate());
  const auto speed = Parsing::TryParse<float>(config.AllValues()["GameSpeed"]);
  if (speed && *speed >= kMinStorySpeed && *speed <= kMaxStorySpeed) settings_.MetagameSpeed = *speed;
}

Routine GameLaunchProcess::CreateGameSystems() {
  systems_ = MuseumSystems::Create();
  root_.Add<MuseumLevelTransition>().HideMuseumDuringLevels(systems_);
  AttachInitialEventListeners();
  co_await systems_.ZoneStreamer->PrepareSheetsOfAllRooms();
}

void GameLaunchProcess::AttachInitialEventListeners() {
  if (settings_.WebToolingMode) return;
  RenovationGameApi::Services().HandleEventFromCoreGame.Subscribe(root_, EventConverter::ConvertAndLogEvent);
}

// Ends the game with an error message if an important part of it is missing. This must happen before the save
// is loaded, because data for missing parts would be lost with the next save.
Routine GameLaunchProcess::QuitIfPartsOfGameAreMissing() {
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
  if (!settings_.SkipAssetPreload) co_await PreloadFurniture();
  ShowProgress(1, "Finishing Up...");
}

Routine GameLaunchProcess::PreloadFurniture() {
  constexpr float kProgressBefore = 0.3f, kProgressShare = 0.6f;
  const auto preloading = CoroutineDirector::StartCoroutine(systems_.Furnisher->PreloadCurrentSetup());
  const double startTime = GameClock().now;
  while (preloading.Running()) {
    const auto textIndex = static_cast<size_t>((GameClock().now - startTime) / kSecondsPerText);
    ShowProgress(kProgressBefore + kProgressShare * systems_.Furnisher->PreloadProgress,
                 kPreloadTexts[textIndex % kPreloadTexts.size()]);
    co_await Seconds{kBarRefreshSeconds};
  }
}

void GameLaunchProcess::OpenMainMenu() {
  const auto menu = std::make_shared<PreGameMenuIntent>();
  menu->ContinueToGame = [playPressed = playPressed_] { playPressed->Continue(); };
  menu->ReadyCallback = transitionOutOfMenu_;
  menu->FacebookManager = root_.Get<FacebookManager>();
  VtUserInterface::Instance()->TriggerOpen(settings_.InitialLoadingScreenUi, menu);
  CoroutineDirector::StartCoroutine(PreloadPicturesOnGraphicsCard());
}

Routine GameLaunchProcess::WaitOnMainMenu() {
  hasReachedMenu_ = true;
  const bool isMenuSkipped = settings_.AutoStart;
  if (!isMenuSkipped) OpenMainMenu();

  const bool isControlledByContentTool = settings_.WebToolingMode;
  if (isControlledByContentTool || settings_.AutoClickPlayButton) {
    co_await ContinueWithoutPlayButton();
    co_return;
  }

  co_await DownloadAllSpritesheets(settings_);
  if (isMenuSkipped) co_return StartWithoutMainMenu();
  co_await WaitForPlayButton();
}

// Until the button "Play" is pressed, the back key asks whether to quit the game.
Routine GameLaunchProcess::WaitForPlayButton() {
  const Subscription quitsOnBackKey = VtUserInterface::Instance()->OnUnhandledBackButton.Subscribe(
      [] { CoroutineDirector::StartCoroutine(PromptQuit()); });
  co_await playPressed_;
}

// Continues the launch as if the player had pressed "Play".
Routine GameLaunchProcess::ContinueWithoutPlayButton() {
  constexpr double kMainMenuOpeningSeconds = 3;
  co_await FastForwardLaunchMenu(kMainMenuOpeningSeconds);
  CloseLoadingScreen();
}

void GameLaunchProcess::StartWithoutMainMenu() {
  SequenceRunner::BaseTimeScale() = settings_.MetagameSpeed;
  CloseLoadingScreen();
}

void GameLaunchProcess::CloseLoadingScreen() const {
  VtUserInterface::Instance()->Close(settings_.InitialLoadingScreenUi);
}

Routine GameLaunchProcess::LoadSavedGame() {
  if (settings_.WebToolingMode) co_return;  // the content tool works without the player's progress
  if (settings_.StartAsNewGame || settings_.FastForwardEnabled)
    co_return Progression::StartWithoutLoadingSave();
  const auto loaded = std::make_shared<Boxed<bool>>(false);
  co_await Progression::Load(loaded);
  reports_.loadedFromSavedGame = loaded->Value();
  co_await Until([] { return !MethodThrottler::HasMethodsInQueue(); });
}

// Points the camera at the centre of the main character's room. When a save is loaded, the camera first
// points at the character itself, who may stand in a corner.
void GameLaunchProcess::LookAtMainCharactersRoom() const {
  const Vec3 position = systems_.CharacterManager->GetPosition(CharacterDefinition::kMainCharacterId);
  if (const RoomDefinition* room = systems_.BuildingManager->GetRoomFromPoint(position))
    systems_.Camera->SetPosition(room->CalculateBounds().Centre(), true);
}

Routine GameLaunchProcess::ShowMuseum() {
  GiveUnlimitedCurrency(settings_);
  systems_.Furnisher->ApplyPreload();
  if (reports_.loadedFromSavedGame) LookAtMainCharactersRoom();
  systems_.Camera->Cam->SetEnabled(true);
  co_return;
}

Routine GameLaunchProcess::TransitionMenuToGame() {
  const bool loaded = reports_.loadedFromSavedGame;
  transitionOutOfMenu_->Continue(settings_.FastForwardEnabled ? TransitionType::Fast
                                 : loaded                     ? TransitionType::Continue
                                                              : TransitionType::NewGame);
  if (loaded && Screens::IsVisible(Screens::Find(settings_.InitialLoadingScreenUi)))
    co_await Seconds{kMenuZoomSeconds};
  ResumeMusic();
}

// Starts the museum's music, unless music is already playing, such as the title music.
void GameLaunchProcess::ResumeMusic() {
  const bool isSwitchedOn = RenovationGameApi::Metagame().AudioSettings.MusicEnabled.Value();
  if (!MetagameMusicManager::IsPlaying()) MetagameMusicManager::ResumeMetagameMusic(isSwitchedOn ? 1 : 0);
}

Routine GameLaunchProcess::EnterGame() {
  const bool isControlledByContentTool = settings_.WebToolingMode;
  if (isControlledByContentTool) co_return;
  const TaskGroupDefinition& rootGroup = *RenoDatabase::TaskGroup(settings_.RootTaskGroupId);
  SetDialogsAnsweredAutomatically(false);
  const bool startsAtLaterTask = settings_.FastForwardEnabled && settings_.FastForwardToTask >= 1;
  if (startsAtLaterTask) {
    FastForwardStory(rootGroup);
  } else {
    co_await BeginStory(rootGroup);
  }
  StartStoryTasksAndCharacterActivities();
  Progression::SetInGame(true);
}

// Starts the first queued task, and lets idle characters do something between the tasks.
void GameLaunchProcess::StartStoryTasksAndCharacterActivities() const {
  TaskManager::EnqueueIdleTrigger();
  const bool isStoryIdle = systems_.ChatterManager->SequenceExecutor->Idle();
  if (isStoryIdle) CoroutineDirector::StartCoroutine(TaskManager::CheckTaskQueue());
  systems_.ChatterManager->SetEnabled(true);
}

// For developers. The setting TaskSubStep is the item at which the task's script begins. With -1 the task is
// only made available, and with a number above kLastSubStep it is completed at once.
void GameLaunchProcess::FastForwardStory(const TaskGroupDefinition& rootGroup) const {
  constexpr int kOnlyMakeAvailable = -1;
  const int firstScriptItem = settings_.TaskSubStep;
  const bool isTaskPlayed = firstScriptItem != kOnlyMakeAvailable;
  const bool isTaskCompletedAtOnce = firstScriptItem > kLastSubStep;
  SetupUi(/*hideMuseumScreensInitially=*/false);
  TaskManager::BeginTaskGroupImmediate(rootGroup);
  TaskManager::FastForwardToTask(settings_.FastForwardToTask, firstScriptItem, isTaskPlayed,
                                 isTaskCompletedAtOnce);
}

Routine GameLaunchProcess::BeginStory(TaskGroupDefinition rootGroup) {
  const bool isFirstRun = TaskManager::CompletedTaskCount() == 0;
  const bool isPlayedAutomatically = settings_.AutomaticallyPlayAllTasks;
  if (isFirstRun && !isPlayedAutomatically) co_await ShowIntroVideo();
  OpenMuseumScreens(isFirstRun);
  // These routines run once, before the story begins. One of them gives the player the daily reward.
  if (!isPlayedAutomatically) co_await RenovationGameApi::Metagame().RunPregameRoutines(isFirstRun);
  SetDialogsAnsweredAutomatically(isPlayedAutomatically);
  co_await BeginTasks(std::move(rootGroup), isFirstRun);
}

Routine GameLaunchProcess::BeginTasks(TaskGroupDefinition rootGroup, bool isFirstRun) {
  // On the first run, no other window may open until the first task begins.
  ScopedActivity story;
  if (isFirstRun) co_await story.BeginWhenAllowed(PlayerActivity::Story);
  const bool treatAsFirstRun = isFirstRun || settings_.AutomaticallyPlayAllTasks;
  CoroutineDirector::StartCoroutine(TaskManager::BeginTaskGroup(std::move(rootGroup), treatAsFirstRun));
}

// On the first run, the screens are created but stay hidden.
void GameLaunchProcess::OpenMuseumScreens(bool isFirstRun) {
  SetupUi(/*hideMuseumScreensInitially=*/isFirstRun);
  RenovationGameApi::Metagame().SignalGameLoad(isFirstRun);
  SetupOnloadUI(/*hideScreensOpenedAtLaunch=*/isFirstRun);
}

Routine GameLaunchProcess::ProcessPostGameLoaders() {
  return LoadableBehaviour::ProcessLoading(FindLoaders(settings_.PostMetagameLoaders));
}

}  // namespace Vantorel::Museum
