#pragma once

#include "services/store/PackDelivery.h"

namespace Vantorel::Museum {

// The service PackDelivery, which downloads packs from the app store, defines these types for progress and
// errors. All loaders of asset packs use them.
using Services::PackError;
using Services::PackStatus;
using AssetBundleInfo = Services::PackProgress;
using AssetBundleState = Services::PackState;

struct AssetBundleUseMobileDataRequestResult {
  bool allowed = false;
};

// Downloads asset packs from one source, such as the app store. A callback may be called before the function
// returns, later, or never.
class IAssetBundleLoader {
 public:
  using Packs = std::vector<std::string>;
  using DownloadCallback = std::function<void(const AssetBundleInfo&)>;
  using StateCallback = std::function<void(uint64_t totalSize, const std::vector<AssetBundleState>&)>;
  using MobileDataCallback = std::function<void(AssetBundleUseMobileDataRequestResult)>;

  virtual ~IAssetBundleLoader() = default;

  // Reports the progress of each pack until it is installed, has failed or waits for a network.
  virtual void DownloadAssetPackAsync(const Packs& packs, DownloadCallback callback) = 0;
  // Passes the state of each pack to the callback, in the order of `packs`.
  virtual void GetAssetPackStateAsync(const Packs& packs, StateCallback callback) = 0;
  virtual void RequestToUseMobileDataAsync(MobileDataCallback callback) = 0;
  // Returns the folder in which the pack is installed. Some loaders also return a folder if the pack isn't
  // installed, so use GetAssetPackStateAsync to find that out.
  virtual std::optional<std::filesystem::path> GetAssetPackPath(const std::string& packName) const = 0;

  // The name of the class, for log messages.
  virtual const char* TypeName() const = 0;
};

}  // namespace Vantorel::Museum
