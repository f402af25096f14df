#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/scene/Shared.h"
#include "game-bridge/AnalyticsParameter.h"
#include "museum/assets/packs/AssetBundleGroup.h"

namespace Vantorel::Museum {

// What the delivery of assets has to know of the rest of the game. The museum's root fills it in before
// anything is loaded.
struct AssetSettings {
  static AssetSettings& Current() { return Engine::Shared<AssetSettings>(); }

  // Whether a single asset that is not built in may be fetched from its own address.
  bool AllowIndividualRemoteAssetLoading = false;
  bool DeveloperMode = false;
  std::vector<AssetBundleGroup> AssetBundlesGroups;

  // Where the game's downloads come from. Left empty, it is the folder "cdn" of its own content.
  std::string ContentAddress;
  std::string ImageCdnAddress;

  std::function<void(const std::string& name, const RenovationGame::AnalyticsParameters&)> LogEvent;
};

}  // namespace Vantorel::Museum
