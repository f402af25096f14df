#pragma once

#include <filesystem>
#include <map>

#include "engine/routines/Routine.h"
#include "museum/assets/packs/IAssetBundleLoader.h"

namespace Vantorel::Museum {

// Which of the packs with sprite sheets are on this device.
class SheetPacks {
 public:
  using Errors = std::vector<std::string>;

  // Those of the group "spritesheets", in their order.
  static std::vector<std::string> SpritesheetAssetPackNames();
  // From a pack's name to its folder.
  static const std::map<std::string, std::filesystem::path>& InstalledAssetPacks();

  // Chooses the source of packs and asks it which are installed. Errors of the store lead to the CDN; those
  // that remain are reported, and the game goes on.
  static Engine::Routine UpdateAssetPacks();
  // The list must outlive the routine.
  static Engine::Routine CheckStatus(std::vector<std::string> packs, Errors& errors);
  static void HandleAssetPackStatus(const AssetBundleState& state, Errors& errors);
};

}  // namespace Vantorel::Museum
