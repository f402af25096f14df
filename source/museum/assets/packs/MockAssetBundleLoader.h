#pragma once

#include "museum/assets/packs/IAssetBundleLoader.h"

namespace Vantorel::Museum {

// For developers: a loader that downloads nothing. A pack counts as installed if the file
// "DownloadedPacks.txt" in the data folder contains its name on a line. In developer mode, all packs in the
// settings count as installed.
class MockAssetBundleLoader : public IAssetBundleLoader, public Engine::Object {
 public:
  static std::filesystem::path InstalledPacksFile();

  void DownloadAssetPackAsync(const Packs& packs, DownloadCallback callback) override;
  void GetAssetPackStateAsync(const Packs& packs, StateCallback callback) override;
  void RequestToUseMobileDataAsync(MobileDataCallback callback) override;
  std::optional<std::filesystem::path> GetAssetPackPath(const std::string& packName) const override;
  const char* TypeName() const override { return "MockAssetBundleLoader"; }

  static PackStatus GetInstallStatus(const std::string& pack);

  // Despite its name, this is the permission to download over mobile data. RequestToUseMobileDataAsync
  // doesn't ask the player here, but sets a random value.
  bool wifi = true;
};

}  // namespace Vantorel::Museum
