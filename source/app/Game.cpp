/*
 * Builds a running game from the settings. The members come first: the save folder is chosen,
 * locked and tested, then the application is created, then errors are routed to the crash reports.
 * The constructor then registers the component types and opens either the widget gallery or the
 * game, with or without the museum. Both kinds of game share the services, settings and sound hook
 * that OpenGame puts in place before it loads a scene. A requested level opens directly without
 * the museum, but waits for the museum's events with it.
 */
#include "app/Game.h"

#include <unistd.h>

#include "app/gallery/Components.h"
#include "app/gallery/Gallery.h"
#include "engine/Components.h"
#include "engine/audio/AudioSource.h"
#include "engine/base/Random.h"
#include "engine/canvas/Button.h"
#include "engine/files/Content.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "engine/scene/Shared.h"
#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/Components.h"
#include "hidden-object/core/helpers/Cdn.h"
#include "hidden-object/core/levels/AssetsManager.h"
#include "hidden-object/core/text/Localisation.h"
#include "hidden-object/economy/Components.h"
#include "hidden-object/economy/museum-side/HudRewardEffects.h"
#include "hidden-object/level/Components.h"
#include "hidden-object/presentation/Components.h"
#include "hidden-object/presentation/museum-side/DailyWheel.h"
#include "hidden-object/presentation/popups/PopUpAlerts.h"
#include "hidden-object/presentation/sound/AudioManager.h"
#include "hidden-object/start/Components.h"
#include "hidden-object/start/HOGGameWrapper.h"
#include "museum/assets/AssetSettings.h"
#include "museum/assets/Components.h"
#include "museum/assets/sound/SoundEffectBank.h"
#include "museum/data/Components.h"
#include "museum/data/MetagameSettings.h"
#include "museum/interface/Components.h"
#include "museum/launch/Components.h"
#include "museum/modelling/Components.h"
#include "museum/scripting/Components.h"
#include "museum/world/Components.h"
#include "services/Components.h"
#include "services/LocalServices.h"
#include "services/local/Wording.h"
#include "services/reports/CrashReports.h"
#include "ui/Components.h"
#include "ui/VtUserInterface.h"

#ifdef QUORVANE_DEVELOPMENT
#include "tools/Components.h"
#include "tools/DevelopmentBuild.h"
#endif

namespace App {

using namespace Engine;
using namespace HiddenObject;
using Zelbrook::Vtui::RegisterUiComponents;
using Zelbrook::Vtui::VtUserInterface;

namespace {

// Without a display, all frames have the same duration, however long the computer needs for them.
constexpr double kOffscreenFrameSeconds = 1. / 30;

constexpr char kFirstScene[] = "loading";

WindowOptions MakeWindowOptions(const Settings& settings) {
  return {.title = "Quorvane",
          .width = settings.width,
          .height = settings.height,
          .offscreen = settings.offscreen,
          .fullscreen = settings.fullscreen,
          .fixedStep = settings.offscreen ? kOffscreenFrameSeconds : 0};
}

// An explicit data folder wins over the one inside the picture folder. With pictures in "shots"
// and no data folder, saves go to "shots/data". With neither, the default folder stays.
void ChooseFolderOfAllSaves(const Settings& settings) {
  const bool playsByItself = !settings.pictureFolder.empty();
  if (!settings.data.empty()) {
    SetDataFolder(settings.data);
  } else if (playsByItself) {
    SetDataFolder(settings.pictureFolder / "data");  // the player's own save must not change
  }
}

// Chooses the folder for the player's save. There are separate saves for the normal game, for the levels
// without the museum (--standalone), and for the developers' gallery of widgets (--gallery).
std::filesystem::path ChooseDataFolder(const Settings& settings) {
  ChooseFolderOfAllSaves(settings);
  // Read only after the choice above, because the subfolders are built on it. If that choice is
  // "saves", the museum uses "saves/museum", the gallery "saves/gallery", and the levels alone use
  // "saves" itself. The gallery takes precedence over the museum setting.
  const std::filesystem::path folderOfAllSaves = DataFolder();
  const bool showsGallery = !settings.galleryPage.empty();
  if (showsGallery) {
    SetDataFolder(folderOfAllSaves / "gallery");
  } else if (settings.museum) {
    SetDataFolder(folderOfAllSaves / "museum");
  }
  return DataFolder();
}

// Returns an empty error code on success. An existing folder is no error for create_directories,
// even if it is read-only, so the permissions need their own check. Creating files in a folder
// takes both the right to write and the right to enter it.
std::error_code CreateWritableFolder(const std::filesystem::path& folder) {
  std::error_code problem;
  create_directories(folder, problem);
  if (problem) return problem;
  const bool isWritable = access(folder.c_str(), W_OK | X_OK) == 0;
  // Nothing may be called between access and this line that could change errno.
  return isWritable ? std::error_code() : std::error_code(errno, std::generic_category());
}

void ApplyHiddenObjectSettings(const Settings& settings) {
  Shared<Cdn>().BASE_URL = settings.contentAddress;
  Vantorel::RenovationGame::RenovationGameApi::Services().CDN_LEVELS_URL = Shared<Cdn>().AddressOf("levels/");
  // An empty language leaves the stored choice as it is, and a missing mode below leaves the play
  // mode unforced.
  if (!settings.language.empty()) Preferences::SetText(Localisation::LANG_KEY, settings.language);
  if (settings.mode) AssetsManager::Instance().forcedPlayMode = *settings.mode;
}

void SetPlayersNextLevel(int level) {
  metagame::Api::SetLevel(level);
  DailyWheel::SkipPrizeWheelToday();
}

void SkipMenuAndIntroFilm() {
  auto& museum = Vantorel::Museum::MetagameSettings::Current();
  museum.FastDevLaunch = true;
  museum.AutoStart = true;
  museum.IntroVideo = 0;
}

// Sets the player's progress before the request, so that both name the same level.
void OpenLevel(int level) {
  SetPlayersNextLevel(level);
  Vantorel::RenovationGame::RenovationGameApi::Gameplay().RequestGameplayLevel(level);
}

// Opens the level as soon as the museum has been loaded and the story is waiting for the player. In a new
// game, the story itself opens the player's next level. So this function makes `level` the next level before
// the story begins.
void OpenLevelFromMuseum(Node& root, int level) {
  using Vantorel::RenovationGame::RenovationGameApi;
  SkipMenuAndIntroFilm();
  // Shared by two handlers that outlive this function, so it can't be a local variable. Nothing
  // resets it: after any request for a level, later idle moments open nothing. With level 12 in a
  // new game, GameStarting makes 12 the next level, the story requests it, and the idle handler
  // does nothing. If the story requests no level, the idle handler opens 12.
  const auto hasStoryOpenedLevel = std::make_shared<bool>(false);
  RenovationGameApi::Gameplay().GameplayLevelRequested.Subscribe(
      root, [hasStoryOpenedLevel](int) { *hasStoryOpenedLevel = true; });
  RenovationGameApi::Metagame().GameStarting.Subscribe(root, [level](bool) { SetPlayersNextLevel(level); });
  RenovationGameApi::Metagame().GameLoadedAndIdle.Subscribe(root, [level, hasStoryOpenedLevel] {
    if (!*hasStoryOpenedLevel) OpenLevel(level);
  });
}

void PlayButtonSound(const std::string& name) {
  auto* museumSounds = Vantorel::Museum::SoundEffectBank::Instance();
  // Without the museum there is no sound bank, so each name plays the ordinary click. With it,
  // "click" still goes to the AudioManager, and other names are loaded from "sounds/".
  if (!museumSounds || name == "click") return AudioManager::Instance()->playClick();
  museumSounds->Play(LoadSound("sounds/" + name));
}

void AddPersistentObjects(World& world) {
  Template::Load("hidden-object/residents")->Copy(world.Root());
}

}  // namespace

// Members are built in the order of their declaration in the class, not the order of this list. If
// files_ throws, neither the application nor the error log is created.
Game::Game(const Settings& settings) : files_(settings), application_(MakeWindowOptions(settings)) {
  // Both branches below copy templates, so the component types are registered first.
  RegisterComponents();
  // Created before the game or gallery opens, so that what they draw from the shared Random
  // already depends on the seed.
  if (settings.seed) CreateSharedObject<Random>(*settings.seed);
  if (settings.galleryPage.empty()) {
    OpenGame(settings);
  } else {
    OpenWidgetGallery(settings.galleryPage);
  }
}

// Refuses to start if another copy of the game uses the same data folder, because the two would overwrite
// each other's saves.
Game::Files::Files(const Settings& settings) : folderLock(ChooseDataFolder(settings)) {
  // Checked before this copy creates or tests the folder, so a second copy stops with this
  // message.
  if (folderLock.IsLockedByAnother()) throw std::runtime_error("The game is already running");
  if (const std::error_code problem = CreateWritableFolder(DataFolder())) {
    throw std::runtime_error(fmt::format("The player's progress can't be saved in {}: {}",
                                         DataFolder().string(), problem.message()));
  }
  AddGameContentFoldersToSearchPath();
#ifdef QUORVANE_DEVELOPMENT
  Tools::AddContentFolderOfTools();
#endif
  if (!settings.content.empty()) AddContentFolder(settings.content);
}

Game::ErrorLog::ErrorLog() {
  // SetReportSink returns the previous sink, which is kept for forwarding and put back by the
  // destructor. The lambda holds `this`, so the ErrorLog must stay at its address while it is
  // installed.
  sink = SetReportSink([this](Severity severity, const std::string& line) {
    sink(severity, line);
    // Logging doesn't create the crash reports. Errors that occur before that service exists reach
    // only the previous sink.
    auto* crashes = severity == Severity::Error ? SharedObjectIfCreated<Services::CrashReports>() : nullptr;
    if (crashes) crashes->Log(line);
  });
}

// Registers the same types for every mode, so the museum's types are known even when only the
// levels are played.
void Game::RegisterComponents() {
  RegisterEngineComponents();
  RegisterUiComponents();
  Services::RegisterServiceComponents();
  RegisterCoreComponents();
  RegisterPresentationComponents();
  RegisterEconomyComponents();
  RegisterLevelComponents();
  RegisterLaunchAndStartScreenComponents();
  Vantorel::Modelling::RegisterModellingComponents();
  Vantorel::Museum::RegisterAssetComponents();
  Vantorel::Museum::RegisterDataComponents();
  Vantorel::Museum::RegisterWorldComponents();
  Vantorel::Museum::RegisterScriptingComponents();
  Vantorel::Museum::RegisterLaunchComponents();
  Vantorel::Museum::RegisterUserInterfaceComponents();
  RegisterWidgetGalleryComponents();
#ifdef QUORVANE_DEVELOPMENT
  Tools::RegisterDeveloperToolComponents();
#endif
}

void Game::OpenGame(const Settings& settings) {
  // The offline services come first, so that online ones can then take their place.
  Services::ProvideOfflineStandInServices();
  settings.provideOnlineServices();
  // The museum shows rewards through this interface, and the hidden-object code supplies the
  // implementation. It has to exist before a scene can ask for it.
  CreateSharedObject<Vantorel::RenovationGame::RewardEffects, HudRewardEffects>();
  CreateSharedObject<Alerts, PopUpAlerts>();
  Shared<Services::Wording>().translation = Localisation::translate;
  ApplyHiddenObjectSettings(settings);
  Vantorel::Museum::AssetSettings::Current().ContentAddress = settings.contentAddress;
  Button::playSound = PlayButtonSound;
#ifdef QUORVANE_DEVELOPMENT
  Tools::ApplyLaunchOptions(settings.tools);
#endif
  if (settings.museum) {
    OpenGameWithMuseum(settings);
  } else {
    OpenGameWithoutMuseum(settings);
  }
#ifdef QUORVANE_DEVELOPMENT
  Tools::StartDeveloperTools(settings.tools);
#endif
}

// Creates the museum before it calls AddPersistentObjects. That function creates objects that start the cloud
// services, and the museum has to react when these services have started.
void Game::OpenGameWithMuseum(const Settings& settings) {
  World& world = application_.GetWorld();
  Node& root = Template::Load("museum/root")->Copy(world.Root());
  AddPersistentObjects(world);
  world.LoadScene(kFirstScene);
  // Opens nothing yet: it only changes the launch settings and subscribes to events that the
  // museum raises later.
  if (settings.level) OpenLevelFromMuseum(root, *settings.level);
}

void Game::OpenGameWithoutMuseum(const Settings& settings) {
  World& world = application_.GetWorld();
  // Set before any objects are created, so that they find the requested level from the start.
  if (settings.level) SetPlayersNextLevel(*settings.level);
  AddPersistentObjects(world);
  auto& wrapper = Template::Load("hidden-object/standalone")->Copy<HOGGameWrapper>(world.Root());
  world.LoadScene(HOGGameWrapper::kStartScene);
  // The wrapper was copied under the root, and its reference is still used after the start scene
  // has been loaded.
  if (settings.level) wrapper.LoadHOGScene();
}

void Game::OpenWidgetGallery(const std::string& page) {
  Template::Load("ui/UserInterface")->Copy(application_.GetWorld().Scene());
  // Set before the scene is loaded, so that the gallery can start on this page.
  Gallery::startPage = page;
  application_.GetWorld().LoadScene("gallery");

  auto& source = application_.GetWorld().Root().AddChild("Interface sounds").Add<AudioSource>();
  // Both callbacks below hold a copy of this lambda, and each copy refers to the same source under
  // the world's root. The third argument is ignored.
  const auto play = [&source](const SoundRef& sound, float volume, float) { source.PlayOnce(sound, volume); };
  VtUserInterface::Instance()->SetSoundEffectCallback(play);
  Button::playSound = [play](const std::string& name) { play(LoadSound("sounds/" + name), 1, 1); };
}

// Runs before the members are destroyed. The gallery's hook refers to an audio source in the
// application's world, so a button must not call it once that world is gone. Afterwards errorLog_
// goes first, then application_, then files_.
Game::~Game() {
  Button::playSound = nullptr;
}

}  // namespace App
