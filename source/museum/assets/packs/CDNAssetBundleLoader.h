#pragma once

#include "museum/assets/packs/AssetBundleGroup.h"
#include "museum/assets/packs/IAssetBundleLoader.h"

namespace Vantorel::Museum {

// Packs from the game's own CDN. One counts as installed when its file has the digest that the CDN names for
// it, and a download takes the place of that file only once it has.
class CDNAssetBundleLoader : public IAssetBundleLoader {
 public:
  void DownloadAssetPackAsync(const Packs& packs, DownloadCallback callback) override;
  void GetAssetPackStateAsync(const Packs& packs, StateCallback callback) override;
  void RequestToUseMobileDataAsync(MobileDataCallback callback) override;
  std::optional<std::filesystem::path> GetAssetPackPath(const std::string& packName) const override;
  const char* TypeName() const override { return "CDNAssetBundleLoader"; }

  // Spare: nothing calls these at present.
  // Always from the cloud's file store; calls back only when the pack is installed.
  static Engine::Routine DownloadFile(const AssetBundleMetaData& file,
                                      std::function<void(const std::filesystem::path&)> callback);
};

}  // namespace Vantorel::Museum
