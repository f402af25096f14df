#pragma once

#include "services/store/PackDelivery.h"

namespace Vantorel::Museum {

// Every source of packs reports in the store's records and codes.
using Services::PackError;
using Services::PackStatus;
using AssetBundleInfo = Services::PackProgress;
using AssetBundleState = Services::PackState;

struct AssetBundleUseMobileDataRequestResult {
  bool allowed = false;
};

// A source of asset packs. It may call back before it returns, later, or never.
class IAssetBundleLoader {
 public:
  using Packs = std::vector<std::string>;
  using DownloadCallback = std::function<void(const AssetBundleInfo&)>;
  using StateCallback = std::function<void(uint64_t totalSize, const std::vector<AssetBundleState>&)>;
  using MobileDataCallback = std::function<void(AssetBundleUseMobileDataRequestResult)>;

  virtual ~IAssetBundleLoader() = default;

  // Tells of each pack until it is completed, has failed or waits for a network.
  virtual void DownloadAssetPackAsync(const Packs& packs, DownloadCallback callback) = 0;
  // One state for each pack, in their order.
  virtual void GetAssetPackStateAsync(const Packs& packs, StateCallback callback) = 0;
  virtual void RequestToUseMobileDataAsync(MobileDataCallback callback) = 0;
  // The folder in which the pack is installed.
  virtual std::optional<std::filesystem::path> GetAssetPackPath(const std::string& packName) const = 0;

  // For the log.
  virtual const char* TypeName() const = 0;
};

}  // namespace Vantorel::Museum
