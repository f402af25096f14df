#include "museum/interface/launch/PackDownload.h"

#include <algorithm>

namespace Vantorel::Museum {

namespace {

constexpr float kTransferFraction = 0.2f;

}  // namespace

PackDownload::PackDownload(std::vector<std::string> packs)
    : pending_(std::move(packs)), count_(pending_.size()) {}

void PackDownload::AddProgressReport(const AssetBundleInfo& packProgress) {
  switch (packProgress.status) {
    case PackStatus::Downloading:
      bytes_[packProgress.name] = packProgress.bytesDownloaded;
      break;
    case PackStatus::Transferring:
      transferred_[packProgress.name] = packProgress.transferProgress;
      break;
    case PackStatus::Completed:
      if (std::erase(pending_, packProgress.name)) completed_.push_back(packProgress.name);
      break;
    case PackStatus::Unknown:
    case PackStatus::Failed:
    case PackStatus::Canceled:
    case PackStatus::WaitingForWifi:
      if (std::erase(pending_, packProgress.name)) failed_.push_back(packProgress.name);
      break;
    default:
      break;
  }
}

uint64_t PackDownload::BytesDownloaded() const {
  uint64_t sum = 0;
  for (const auto& [pack, bytes] : bytes_) sum += bytes;
  return sum;
}

float PackDownload::Progress(uint64_t totalSize) const {
  float transferred = 0;
  for (const auto& [pack, fraction] : transferred_) transferred += fraction / static_cast<float>(count_);
  const float downloaded =
      totalSize ? static_cast<float>(BytesDownloaded()) / static_cast<float>(totalSize) : 0;
  return transferred * kTransferFraction + std::min(downloaded, 1.f) * (1 - kTransferFraction);
}

}  // namespace Vantorel::Museum
