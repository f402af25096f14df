#pragma once

#include "engine/scene/Shared.h"
#include "museum/assets/packs/AssetBundleGroup.h"
#include "museum/data/content/FurnitureRewardGroups.h"
#include "museum/data/content/RenoJsonContainer.h"
#include "utils/Log.h"

namespace Vantorel::Museum {

// The moment at which the museum is hidden after the player has started a level: at once, after HandoffDelay
// seconds, or when the hidden-object game requests it.
enum class MetagameHandoffMode { AutomaticInstant, TimeDelay, AwaitCallback };
ENUM_NAMES(MetagameHandoffMode, AutomaticInstant, TimeDelay, AwaitCallback)

enum class ControlMode { Desktop, Mobile, MobileEmulatedOnDesktop, WebTooling };
ENUM_NAMES(ControlMode, Desktop, Mobile, MobileEmulatedOnDesktop, WebTooling)

// Settings for developers, for example to start the game at a certain task. A normal start of the game uses
// their default values.
struct DeveloperSettings {
  bool DeveloperMode = false;  // doesn't load the remote configuration
  bool FastDevLaunch = false;  // without it, the next four settings are ignored
  bool SkipUpdateCheck = false, SkipAssetPreload = false, AutoClickPlayButton = false, AutoStart = false;
  bool StartAsNewGame = false;
  bool FastForwardEnabled = false;
  TaskId FastForwardToTask;
  // The number of items of FastForwardToTask's script that are skipped, from 0 to 200. A higher number
  // completes the whole task. With -1, the task isn't started and stays available.
  int TaskSubStep = 0;
  bool FastForwardEverything = false, AutomaticallyPlayAllTasks = false;
  bool AllowIndividualRemoteAssetLoading = false, AutoDownloadAllSpritesheets = false;
  bool UnlimitedCurrency = false;
  std::vector<std::string> CurrenciesToMakeUnlimited;
  bool WebToolingMode = false;
  std::vector<std::string> AdditionalDevUiElements;
  ControlMode EditorControlMode = ControlMode::Desktop;
  FIELDS(DeveloperMode, FastDevLaunch, SkipUpdateCheck, SkipAssetPreload, AutoClickPlayButton, AutoStart,
         StartAsNewGame, FastForwardEnabled, FastForwardToTask, TaskSubStep, FastForwardEverything,
         AutomaticallyPlayAllTasks, AllowIndividualRemoteAssetLoading, AutoDownloadAllSpritesheets,
         UnlimitedCurrency, CurrenciesToMakeUnlimited, WebToolingMode, AdditionalDevUiElements,
         EditorControlMode)
};

// Settings of the story: its files, its speed, the tutorial and the intro video.
struct StorySettings {
  std::string GameDataFile, FurnitureRewardsFile, CurrenciesFile;
  int RootTaskGroupId = 1;
  TaskId TutorialTask1, TutorialTask2;
  std::vector<ObjectGroupId> explicitUpgradeObjectGroups;
  float MetagameSpeed = 1;
  // The longest time in seconds that a script waits for a character's animation, unless the script sets a
  // timeout itself.
  float MaxAnimationBlockTime = 10;
  // If not empty, the task list shows only tasks that cost one of these currencies.
  std::vector<std::string> LevelUnlockCurrencyFilter;
  AssetId IntroVideo, IntroAudio, IntroSubtitle;
  std::string IntroText = "Meanwhile, in Voru's apartment...";
  FIELDS(GameDataFile, FurnitureRewardsFile, CurrenciesFile, RootTaskGroupId, TutorialTask1, TutorialTask2,
         explicitUpgradeObjectGroups, MetagameSpeed, MaxAnimationBlockTime, LevelUnlockCurrencyFilter,
         IntroVideo, IntroAudio, IntroSubtitle, IntroText)
};

// Settings of the transition from the museum into a level and back.
struct HandoffSettings {
  std::string MetagameScene;
  MetagameHandoffMode MetagameHandoff = MetagameHandoffMode::AutomaticInstant;
  float HandoffDelay = 0;
  std::string CurrentLevelCurrency;
  bool UnloadHighResTexturesInHOG = false;
  bool EnablePreLevelUiDialog = true;
  FIELDS(MetagameScene, MetagameHandoff, HandoffDelay, CurrentLevelCurrency, UnloadHighResTexturesInHOG,
         EnablePreLevelUiDialog)
};

// Settings of the museum's screens and controls.
struct InterfaceSettings {
  // The default is needed to show an error message if the settings file is damaged.
  std::string UserInterfaceTemplate = "museum/user-interface";
  std::string InitialLoadingScreenUi;
  bool PortraitScaling = false;
  int UiSortOrderModifier = 10;
  std::vector<std::string> UiLayerOrder;  // names of the layers, the highest first
  std::vector<std::string> StandardMetagameUiElements, OnLoadMetagameUiElements, UiElementsToRegister;
  ControlMode BuildControlMode = ControlMode::Desktop;
  FIELDS(UserInterfaceTemplate, InitialLoadingScreenUi, PortraitScaling, UiSortOrderModifier, UiLayerOrder,
         StandardMetagameUiElements, OnLoadMetagameUiElements, UiElementsToRegister, BuildControlMode)
};

// Settings that define what the museum loads at its start, and the addresses of downloads.
struct LoadingSettings {
  std::string MetagameContainerTemplate;
  std::vector<std::string> PreMetagameLoaders, PostMetagameLoaders;
  bool EnableSpritesheets = false;
  std::vector<std::string> RegisterSpritesheets, RegisterMeshBatches;
  std::string AssetPacksFile;                        // path of a JSON file with groups of asset packs
  std::vector<AssetBundleGroup> AssetBundlesGroups;  // the content of AssetPacksFile
  std::string ImageCdnAddress;
  FIELDS(MetagameContainerTemplate, PreMetagameLoaders, PostMetagameLoaders, EnableSpritesheets,
         RegisterSpritesheets, RegisterMeshBatches, AssetPacksFile, ImageCdnAddress)
};

// Settings for accounts, feedback, advertisements and the log.
struct ServiceSettings {
  // Receives the players' messages; if it is empty, they are stored on the device.
  std::string FeedbackAddress;
  std::vector<std::string> ExtraFacebookPermissions{"email"};
  std::string PlaceholderEmailDomain = "players.invalid";  // for accounts without an e-mail address
  std::string UsedAdService;
  Zelbrook::Utils::LogLevel DebugOutputMinimumSeverity = Zelbrook::Utils::LogLevel::Warning;
  FIELDS(FeedbackAddress, ExtraFacebookPermissions, PlaceholderEmailDomain, UsedAdService,
         DebugOutputMinimumSeverity)
};

// The museum's settings, which are read from content/museum/settings.json. They refer to templates and
// files by path, to scenes by name, to screens by address and to currencies by id. Launch options and tests
// can change them.
struct MetagameSettings : DeveloperSettings,
                          StorySettings,
                          HandoffSettings,
                          InterfaceSettings,
                          LoadingSettings,
                          ServiceSettings {
  static MetagameSettings& Current() { return Engine::Shared<MetagameSettings>(); }
  MetagameSettings();

  template <class Visitor>
  void VisitFields(Visitor&& visit) {
    DeveloperSettings::VisitFields(visit);
    StorySettings::VisitFields(visit);
    HandoffSettings::VisitFields(visit);
    InterfaceSettings::VisitFields(visit);
    LoadingSettings::VisitFields(visit);
    ServiceSettings::VisitFields(visit);
  }

  // These return the contents of GameDataFile and FurnitureRewardsFile, which are read at the first call. The
  // result is empty if the file is missing.
  const std::shared_ptr<const RenoJsonContainer>& RenovationGameData();
  const Museum::FurnitureRewardGroups& FurnitureRewardGroups();
  // Reads the game data in a background thread, because this takes longer than several frames.
  Engine::Routine ReadGameDataFileInBackground();

 private:
  std::shared_ptr<const RenoJsonContainer> gameData_;
  std::optional<Museum::FurnitureRewardGroups> furnitureRewards_;
};

}  // namespace Vantorel::Museum
