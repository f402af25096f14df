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

  // True if a single asset that isn't part of the game may be downloaded from its own address.
  bool AllowIndividualRemoteAssetLoading = false;
  bool DeveloperMode = false;
  std::vector<AssetBundleGroup> AssetBundlesGroups;

  // The address where the game's downloads begin. If it is empty, the folder "cdn" in the game's own content
  // is used.
  std::string ContentAddress;
  std::string ImageCdnAddress;

  std::function<void(const std::string& name, const RenovationGame::AnalyticsParameters&)> LogEvent;
};

}  // namespace Vantorel::Museum
