#pragma once

#include <filesystem>
#include <map>

#include "engine/routines/Routine.h"
#include "museum/assets/packs/IAssetBundleLoader.h"

namespace Vantorel::Museum {

// Finds out which asset packs with sprite sheets are installed on this device.
class SpritesheetPacks {
 public:
  using Errors = std::vector<std::string>;

  // The names of the asset packs that AssetSettings lists in the group "spritesheets".
  static std::vector<std::string> SpritesheetAssetPackNames();
  // The packs that CheckStatus has found installed: their names and the folders in which they are installed.
  static const std::map<std::string, std::filesystem::path>& InstalledAssetPacks();

  // Chooses the source of asset packs (the app store or the game's own server) and asks it which packs are
  // installed. If the store reports errors, the server is asked, too. Remaining errors are logged, and the
  // game continues.
  static Engine::Routine UpdateAssetPacks();
  // Asks which of the packs are installed and adds errors to `packErrors`, which must exist until the routine
  // has ended.
  static Engine::Routine CheckStatus(std::vector<std::string> packsToFindOnDevice, Errors& packErrors);
  static void HandleAssetPackStatus(const AssetBundleState& pack, Errors& errors);
};

}  // namespace Vantorel::Museum
