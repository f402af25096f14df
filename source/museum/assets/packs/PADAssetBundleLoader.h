/*
 * Implements the loader interface on top of the app store's delivery service and holds no data of
 * its own.
 */
#pragma once

#include "museum/assets/packs/IAssetBundleLoader.h"

namespace Vantorel::Museum {

// Downloads asset packs from the app store.
class PADAssetBundleLoader : public IAssetBundleLoader {
 public:
  // The callback gets a progress report first. After that, a completed pack is also logged to the
  // analytics.
  void DownloadAssetPackAsync(const Packs& packs, DownloadCallback callback) override;
  void GetAssetPackStateAsync(const Packs& packs, StateCallback callback) override;
  void RequestToUseMobileDataAsync(MobileDataCallback callback) override;
  std::optional<std::filesystem::path> GetAssetPackPath(const std::string& packName) const override;
  const char* TypeName() const override { return "PADAssetBundleLoader"; }
};

}  // namespace Vantorel::Museum
