#include "museum/interface/launch/PackDownload.h"

#include <algorithm>

namespace Vantorel::Museum {

namespace {

constexpr float kInstallationShare = 0.2f;

}  // namespace

void PackDownload::EndDownloadOf(const std::string& pack, std::vector<std::string>& endedPacks) {
  if (std::erase(pending_, pack)) endedPacks.push_back(pack);
}

void PackDownload::AddProgressReport(const AssetBundleInfo& packProgress) {
  switch (packProgress.status) {
    case PackStatus::Downloading:
      bytes_[packProgress.name] = packProgress.bytesDownloaded;
      break;
    case PackStatus::Transferring:
      installedFractions_[packProgress.name] = packProgress.transferProgress;
      break;
    case PackStatus::Completed:
      EndDownloadOf(packProgress.name, completed_);
      break;
    case PackStatus::Unknown:
    case PackStatus::Failed:
    case PackStatus::Canceled:
    case PackStatus::WaitingForWifi:
      EndDownloadOf(packProgress.name, failed_);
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
  float installed = 0;
  for (const auto& [pack, fraction] : installedFractions_) installed += fraction / static_cast<float>(count_);
  const float downloaded =
      totalSize ? static_cast<float>(BytesDownloaded()) / static_cast<float>(totalSize) : 0;
  return installed * kInstallationShare + std::min(downloaded, 1.f) * (1 - kInstallationShare);
}

}  // namespace Vantorel::Museum
