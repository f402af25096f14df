/*
 * Collects the reports about several packs and computes one overall progress from them. Each
 * report updates the numbers of its pack and may move the pack out of the pending list.
 */
#include "museum/interface/launch/PackDownload.h"

#include <algorithm>

namespace Vantorel::Museum {

namespace {

constexpr float kInstallationShare = 0.2f;

// WaitingForWifi counts as a failure, because it is reported here only if the device is offline.
bool HasFailed(PackStatus status) {
  return status == PackStatus::Unknown || status == PackStatus::Failed || status == PackStatus::Canceled ||
         status == PackStatus::WaitingForWifi;
}

}  // namespace

void PackDownload::MovePendingPackTo(const std::string& pack,
                                     std::vector<std::string>& completedOrFailedPacks) {
  // Only a pending pack is moved, so a repeated report doesn't list it twice, and its first final
  // status stands.
  if (std::erase(pending_, pack)) completedOrFailedPacks.push_back(pack);
}

void PackDownload::AddProgressReport(const AssetBundleInfo& report) {
  // Replaces the pack's former number, as the sum is formed in BytesDownloaded.
  if (report.status == PackStatus::Downloading) bytes_[report.name] = report.bytesDownloaded;
  const bool isBeingInstalled = report.status == PackStatus::Transferring;
  if (isBeingInstalled) installedFractions_[report.name] = report.transferProgress;
  if (report.status == PackStatus::Completed) MovePendingPackTo(report.name, completed_);
  if (HasFailed(report.status)) MovePendingPackTo(report.name, failed_);
}

uint64_t PackDownload::BytesDownloaded() const {
  uint64_t sum = 0;
  for (const auto& [pack, bytes] : bytes_) sum += bytes;
  return sum;
}

float PackDownload::Progress(uint64_t totalSize) const {
  float installed = 0;
  for (const auto& [pack, fraction] : installedFractions_) installed += fraction / static_cast<float>(count_);
  // An unknown total size of 0 counts as nothing downloaded and avoids a division by zero.
  const float downloaded =
      totalSize ? static_cast<float>(BytesDownloaded()) / static_cast<float>(totalSize) : 0;
  // If one of four packs is installed and 75 of 100 bytes are loaded, this gives 0.25 * 0.2 + 0.75
  // * 0.8 = 0.65.
  return installed * kInstallationShare + std::min(downloaded, 1.f) * (1 - kInstallationShare);
}

}  // namespace Vantorel::Museum
