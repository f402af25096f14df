/*
 * Tracks a group of packs from pending to completed or failed, fed by progress reports.
 */
#pragma once

#include <map>
#include "museum/assets/packs/IAssetBundleLoader.h"

namespace Vantorel::Museum {

// The progress of one attempt to download several asset packs.
class PackDownload {
 public:
  explicit PackDownload(std::vector<std::string> packs) : pending_(std::move(packs)) {}

  void AddProgressReport(const AssetBundleInfo& report);

  // True at once if there were no packs to download. Failed packs count as ended, too.
  bool HasEnded() const { return pending_.empty(); }
  const std::vector<std::string>& CompletedPacks() const { return completed_; }
  const std::vector<std::string>& FailedPacks() const { return failed_; }
  uint64_t BytesDownloaded() const;
  float Progress(uint64_t totalSize) const;

 private:
  void MovePendingPackTo(const std::string& pack, std::vector<std::string>& completedOrFailedPacks);

  std::vector<std::string> pending_, completed_, failed_;
  // Must stay below pending_, from which it is initialised. It keeps the original number while
  // pending_ shrinks.
  size_t count_ = pending_.size();
  std::map<std::string, uint64_t> bytes_;
  std::map<std::string, float> installedFractions_;
};

}  // namespace Vantorel::Museum
