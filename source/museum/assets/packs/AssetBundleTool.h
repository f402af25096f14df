#pragma once

#include "engine/routines/Routine.h"
#include "museum/assets/packs/IAssetBundleLoader.h"
#include "museum/assets/packs/KnownPacks.h"

namespace Vantorel::Museum {

// Downloads asset packs, either from the app store or from the game's own server (CDN).
class AssetBundleTool : public KnownPacks {
 public:
  using Packs = IAssetBundleLoader::Packs;

  // Chooses between the app store and the CDN: asks the store for the state of one pack, and uses the CDN if
  // the store reports an error or doesn't answer within half a minute.
  static Engine::Routine SetLoader(std::string packToTestAppStoreWith);
  static void SwitchToCDN();
  static bool IsUsingCDN();
  // The loader that downloads from the app store or from the CDN. Null until SetLoader or SwitchToCDN has
  // chosen one.
  static std::shared_ptr<IAssetBundleLoader> Loader();

  // The following functions call the chosen loader. They throw std::logic_error if none has been chosen yet.
  static void DownloadAssetPackAsync(Packs packs, IAssetBundleLoader::DownloadCallback callback);
  static void GetAssetPackStateAsync(Packs packs, IAssetBundleLoader::StateCallback callback);
  static void RequestToUseMobileDataAsync(IAssetBundleLoader::MobileDataCallback callback);
  static std::optional<std::filesystem::path> GetAssetPackPath(const std::string& packName);

  // Spare: not called by the game, but code outside this repository may use this function.
  // For developers: downloads the packs of a group and logs the progress.
  static void DLTest(const AssetBundleGroup& groupToDownload);
};

}  // namespace Vantorel::Museum
