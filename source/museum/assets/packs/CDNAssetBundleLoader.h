#pragma once

#include "museum/assets/packs/AssetBundleGroup.h"
#include "museum/assets/packs/IAssetBundleLoader.h"

namespace Vantorel::Museum {

// Downloads asset packs from the game's own server (CDN). A pack counts as installed if its file has the
// checksum that the server reports. A download replaces the old file only after its checksum has been
// verified.
class CDNAssetBundleLoader : public IAssetBundleLoader {
 public:
  void DownloadAssetPackAsync(const Packs& packs, DownloadCallback callback) override;
  void GetAssetPackStateAsync(const Packs& packs, StateCallback callback) override;
  void RequestToUseMobileDataAsync(MobileDataCallback callback) override;
  std::optional<std::filesystem::path> GetAssetPackPath(const std::string& packName) const override;
  const char* TypeName() const override { return "CDNAssetBundleLoader"; }

  // Spare: not called by the game, but code outside this repository may use this function.
  // Downloads a pack from the cloud's file store, whatever USE_FIRESTORE says. The callback is called when
  // the pack is installed, but not after an error.
  static Engine::Routine DownloadFile(const AssetBundleMetaData& file,
                                      std::function<void(const std::filesystem::path&)> callback);
};

}  // namespace Vantorel::Museum
