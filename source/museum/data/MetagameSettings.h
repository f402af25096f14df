#pragma once

#include "engine/scene/Shared.h"
#include "museum/assets/packs/AssetBundleGroup.h"
#include "museum/data/content/FurnitureRewardGroups.h"
#include "museum/data/content/RenoJsonContainer.h"
#include "utils/Log.h"

namespace Vantorel::Museum {

// When the museum hides after a level was asked for.
enum class MetagameHandoffMode { AutomaticInstant, TimeDelay, AwaitCallback };
ENUM_NAMES(MetagameHandoffMode, AutomaticInstant, TimeDelay, AwaitCallback)

enum class ControlMode { Desktop, Mobile, MobileEmulatedOnDesktop, WebTooling };
ENUM_NAMES(ControlMode, Desktop, Mobile, MobileEmulatedOnDesktop, WebTooling)

// The switches that shorten a developer's way into the game; all are off for players.
struct DeveloperSettings {
  bool DeveloperMode = false;  // without the cloud's values
  bool FastDevLaunch = false;  // lets the next four count
  bool SkipUpdateCheck = false, SkipAssetPreload = false, AutoClickPlayButton = false, AutoStart = false;
  bool StartAsNewGame = false;
  bool FastForwardEnabled = false;
  TaskId FastForwardToTask;
  int TaskSubStep = 0;  // -1 stops before that task, up to 200 skips as many of its items, more completes it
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

// The story: its files, its pace and its first steps.
struct StorySettings {
  std::string GameDataFile, FurnitureRewardsFile, CurrenciesFile;
  int RootTaskGroupId = 1;
  TaskId TutorialTask1, TutorialTask2;
  std::vector<ObjectGroupId> explicitUpgradeObjectGroups;
  float MetagameSpeed = 1;
  float MaxAnimationBlockTime = 10;                    // seconds that a script waits for a character at most
  std::vector<std::string> LevelUnlockCurrencyFilter;  // only tasks that cost one of these are listed
  AssetId IntroVideo, IntroAudio, IntroSubtitle;
  std::string IntroText = "Meanwhile, in Voru's apartment...";
  FIELDS(GameDataFile, FurnitureRewardsFile, CurrenciesFile, RootTaskGroupId, TutorialTask1, TutorialTask2,
         explicitUpgradeObjectGroups, MetagameSpeed, MaxAnimationBlockTime, LevelUnlockCurrencyFilter,
         IntroVideo, IntroAudio, IntroSubtitle, IntroText)
};

// The way into a level and back.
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

// The museum's screens, and how it is touched.
struct InterfaceSettings {
  std::string UserInterfaceTemplate = "museum/user-interface";  // also tells of a damaged settings file
  std::string InitialLoadingScreenUi;
  bool PortraitScaling = false;
  int UiSortOrderModifier = 10;
  std::vector<std::string> UiLayerOrder;  // highest first
  std::vector<std::string> StandardMetagameUiElements, OnLoadMetagameUiElements, UiElementsToRegister;
  ControlMode BuildControlMode = ControlMode::Desktop;
  FIELDS(UserInterfaceTemplate, InitialLoadingScreenUi, PortraitScaling, UiSortOrderModifier, UiLayerOrder,
         StandardMetagameUiElements, OnLoadMetagameUiElements, UiElementsToRegister, BuildControlMode)
};

// What is loaded, and from where.
struct DeliverySettings {
  std::string MetagameContainerTemplate;
  std::vector<std::string> PreMetagameLoaders, PostMetagameLoaders;
  bool EnableSpritesheets = false;
  std::vector<std::string> RegisterSpritesheets, RegisterMeshBatches;
  std::string AssetPacksFile;                        // lists the groups of packs,
  std::vector<AssetBundleGroup> AssetBundlesGroups;  // which are these
  std::string ImageCdnAddress;
  FIELDS(MetagameContainerTemplate, PreMetagameLoaders, PostMetagameLoaders, EnableSpritesheets,
         RegisterSpritesheets, RegisterMeshBatches, AssetPacksFile, ImageCdnAddress)
};

// Accounts, messages and reports.
struct OutsideSettings {
  std::string FeedbackAddress;  // without it, messages stay on the device
  std::vector<std::string> ExtraFacebookPermissions{"email"};
  std::string PlaceholderEmailDomain = "players.invalid";  // for accounts that have no address
  std::string UsedAdService;
  Zelbrook::Utils::LogLevel DebugOutputMinimumSeverity = Zelbrook::Utils::LogLevel::Warning;
  FIELDS(FeedbackAddress, ExtraFacebookPermissions, PlaceholderEmailDomain, UsedAdService,
         DebugOutputMinimumSeverity)
};

// How the museum is set up, from content/museum/settings.json. Templates, scenes and files are named by their
// paths, screens by their addresses and currencies by their ids. Tests and the launch may change it.
struct MetagameSettings : DeveloperSettings,
                          StorySettings,
                          HandoffSettings,
                          InterfaceSettings,
                          DeliverySettings,
                          OutsideSettings {
  static MetagameSettings& Current() { return Engine::Shared<MetagameSettings>(); }
  MetagameSettings();

  template <class Visitor>
  void VisitFields(Visitor&& visit) {
    DeveloperSettings::VisitFields(visit);
    StorySettings::VisitFields(visit);
    HandoffSettings::VisitFields(visit);
    InterfaceSettings::VisitFields(visit);
    DeliverySettings::VisitFields(visit);
    OutsideSettings::VisitFields(visit);
  }

  // What the two files hold, read when first asked for; empty without a file.
  const std::shared_ptr<const RenoJsonContainer>& RenovationGameData();
  const Museum::FurnitureRewardGroups& FurnitureRewardGroups();
  // Lets another thread read the game data, which takes longer than several frames.
  Engine::Routine ReadGameDataAhead();

 private:
  std::shared_ptr<const RenoJsonContainer> gameData_;
  std::optional<Museum::FurnitureRewardGroups> furnitureRewards_;
};

}  // namespace Vantorel::Museum
