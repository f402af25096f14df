#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/scene/Shared.h"
#include "game-bridge/AnalyticsParameter.h"
#include "museum/assets/packs/AssetBundleGroup.h"

namespace Vantorel::Museum {

// Settings for loading and downloading assets. They are set before anything is loaded.
struct AssetSettings {
  static AssetSettings& Current() { return Engine::Shared<AssetSettings>(); }

  // True if an asset that isn't shipped with the game may be downloaded by itself, without an asset pack.
  bool AllowIndividualRemoteAssetLoading = false;
  bool DeveloperMode = false;
  std::vector<AssetBundleGroup> AssetBundlesGroups;

  // The base URL of the game's downloads. If it is empty, the folder "cdn" in the game's own content is used.
  std::string ContentAddress;
  std::string ImageCdnAddress;

  std::function<void(const std::string& name, const RenovationGame::AnalyticsParameters&)> LogEvent;
};

}  // namespace Vantorel::Museum
