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
  int FastForwardToTask = 0;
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

// How the museum is set up, from content/museum/settings.json. Templates, scenes and files are named by their
// paths, screens by their addresses and currencies by their ids. Tests and the launch may change it.
struct MetagameSettings : DeveloperSettings {
  static MetagameSettings& Current() { return Engine::Shared<MetagameSettings>(); }
  MetagameSettings();

  // The story

  std::string MetagameContainerTemplate, MetagameScene;
  std::string GameDataFile, FurnitureRewardsFile, CurrenciesFile;
  int RootTaskGroupId = 1;
  int TutorialTask1 = 0, TutorialTask2 = 0;
  std::vector<int> explicitUpgradeObjectGroups;
  float MetagameSpeed = 1;
  float MaxAnimationBlockTime = 10;                    // seconds that a script waits for a character at most
  std::vector<std::string> LevelUnlockCurrencyFilter;  // only tasks that cost one of these are listed
  int IntroVideo = 0, IntroAudio = 0, IntroSubtitle = 0;
  std::string IntroText = "Meanwhile, in Voru's apartment...";

  // Levels

  MetagameHandoffMode MetagameHandoff = MetagameHandoffMode::AutomaticInstant;
  float HandoffDelay = 0;
  std::string CurrentLevelCurrency;
  bool UnloadHighResTexturesInHOG = false;
  bool EnablePreLevelUiDialog = true;

  // Screens and input

  std::string UserInterfaceTemplate =
      "museum/user-interface";  // also tells of a damaged file with these settings
  std::string InitialLoadingScreenUi;
  bool PortraitScaling = false;
  int UiSortOrderModifier = 10;
  std::vector<std::string> UiLayerOrder;  // highest first
  std::vector<std::string> StandardMetagameUiElements, OnLoadMetagameUiElements, UiElementsToRegister;
  ControlMode BuildControlMode = ControlMode::Desktop;

  // The launch and the outside world

  std::vector<std::string> PreMetagameLoaders, PostMetagameLoaders;
  bool EnableSpritesheets = false;
  std::vector<std::string> RegisterSpritesheets, RegisterMeshBatches;
  std::string AssetPacksFile;  // lists the groups of packs
  std::vector<AssetBundleGroup> AssetBundlesGroups;
  std::string ImageCdnAddress;
  std::string FeedbackAddress;  // without it, messages stay on the device
  std::vector<std::string> ExtraFacebookPermissions{"email"};
  std::string PlaceholderEmailDomain = "players.invalid";  // for accounts that have no address
  std::string UsedAdService;
  Zelbrook::Utils::LogLevel DebugOutputMinimumSeverity = Zelbrook::Utils::LogLevel::Warning;

  FIELDS_OF(DeveloperSettings, MetagameContainerTemplate, MetagameScene, GameDataFile, FurnitureRewardsFile,
            CurrenciesFile, RootTaskGroupId, TutorialTask1, TutorialTask2, explicitUpgradeObjectGroups,
            MetagameSpeed, MaxAnimationBlockTime, LevelUnlockCurrencyFilter, IntroVideo, IntroAudio,
            IntroSubtitle, IntroText, MetagameHandoff, HandoffDelay, CurrentLevelCurrency,
            UnloadHighResTexturesInHOG, EnablePreLevelUiDialog, UserInterfaceTemplate, InitialLoadingScreenUi,
            PortraitScaling, UiSortOrderModifier, UiLayerOrder, StandardMetagameUiElements,
            OnLoadMetagameUiElements, UiElementsToRegister, BuildControlMode, PreMetagameLoaders,
            PostMetagameLoaders, EnableSpritesheets, RegisterSpritesheets, RegisterMeshBatches,
            AssetPacksFile, ImageCdnAddress, FeedbackAddress, ExtraFacebookPermissions,
            PlaceholderEmailDomain, UsedAdService, DebugOutputMinimumSeverity)

  // What the two files hold, read when first asked for; empty without a file.
  const std::shared_ptr<const RenoJsonContainer>& RenovationGameData();
  const Museum::FurnitureRewardGroups& FurnitureRewardGroups();

 private:
  std::shared_ptr<const RenoJsonContainer> gameData_;
  std::optional<Museum::FurnitureRewardGroups> furnitureRewards_;
};

}  // namespace Vantorel::Museum
