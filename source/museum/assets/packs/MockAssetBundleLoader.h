#pragma once

#include "museum/assets/packs/IAssetBundleLoader.h"

namespace Vantorel::Museum {

// For developers: a source of packs that delivers none. Installed are those that "DownloadedPacks.txt" in the
// data folder names, one a line, and in developer mode all that the game knows.
class MockAssetBundleLoader : public IAssetBundleLoader, public Engine::Object {
 public:
  static std::filesystem::path MarkerFile();

  void DownloadAssetPackAsync(const Packs& packs, DownloadCallback callback) override;
  void GetAssetPackStateAsync(const Packs& packs, StateCallback callback) override;
  void RequestToUseMobileDataAsync(MobileDataCallback callback) override;
  std::optional<std::filesystem::path> GetAssetPackPath(const std::string& packName) const override;
  const char* TypeName() const override { return "MockAssetBundleLoader"; }

  static PackStatus GetInstallStatus(const std::string& pack);

  bool wifi = true;  // the latest answer about mobile data
};

}  // namespace Vantorel::Museum
