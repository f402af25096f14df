#pragma once

#include "engine/routines/Routine.h"
#include "museum/assets/packs/IAssetBundleLoader.h"
#include "museum/assets/packs/KnownPacks.h"

namespace Vantorel::Museum {

// The game's way to its asset packs: through the store if that answers well, else through the CDN.
class AssetBundleTool : public KnownPacks {
 public:
  using Packs = IAssetBundleLoader::Packs;

  // Makes the choice by asking the store about one pack, for half a minute at most.
  static Engine::Routine SetLoader(std::string ondemandBundle);
  static void SwitchToCDN();
  static bool IsUsingCDN();
  // None before the choice.
  static std::shared_ptr<IAssetBundleLoader> Loader();

  // These go to the chosen loader, and throw before there is one.
  static void DownloadAssetPackAsync(Packs packs, IAssetBundleLoader::DownloadCallback callback);
  static void GetAssetPackStateAsync(Packs packs, IAssetBundleLoader::StateCallback callback);
  static void RequestToUseMobileDataAsync(IAssetBundleLoader::MobileDataCallback callback);
  static std::optional<std::filesystem::path> GetAssetPackPath(const std::string& packName);

  // Spare: nothing calls these at present.
  // For developers: downloads a group's packs and logs how that goes.
  static void DLTest(const AssetBundleGroup& group);
};

}  // namespace Vantorel::Museum
