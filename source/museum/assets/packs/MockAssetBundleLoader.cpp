/*
 * Answers requests for asset packs without a network, from the settings and a text file. Downloads
 * and state queries call back before they return, while the request for mobile data is answered a
 * second later by a coroutine.
 */
#include "museum/assets/packs/MockAssetBundleLoader.h"

#include "engine/base/Random.h"
#include "engine/files/Files.h"
#include "museum/assets/AssetSettings.h"
#include "museum/assets/packs/KnownPacks.h"
#include "utils/CoroutineDirector.h"

namespace Vantorel::Museum {

using namespace Engine;
using Zelbrook::Utils::CoroutineDirector;

namespace {

// A pack that the settings don't list gets a number seeded by the hash of its name, so its size
// stays the same throughout a run.
uint64_t EmulatedSize(const std::string& name) {
  if (const auto* pack = KnownPacks::GetMetaData(name)) return pack->Size;
  return std::minstd_rand(static_cast<uint32_t>(std::hash<std::string>()(name)))();
}

// The file is read again at each call, so edits count at once. A missing file is treated as empty.
bool IsMarked(const std::string& pack) {
  std::istringstream lines(ReadText(MockAssetBundleLoader::InstalledPacksFile()).value_or(""));
  for (std::string line; std::getline(lines, line);) {
    // getline splits at "\n" only, so a line with a Windows ending still has its "\r".
    if (line == pack || line == pack + "\r") return true;
  }
  return false;
}

Routine Wait(std::function<void()> action) {
  co_await Seconds{1};
  action();
}

}  // namespace

std::filesystem::path MockAssetBundleLoader::InstalledPacksFile() {
  return DataFolder() / "DownloadedPacks.txt";
}

void MockAssetBundleLoader::DownloadAssetPackAsync(const Packs& packs, DownloadCallback callback) {
  for (const std::string& pack : packs) {
    ReportInformation("Downloading Play Asset Packs using editor emulator");
    // Nothing is written to the file of installed packs, so a later state query gives the same
    // answer as before the download.
    callback({.name = pack, .size = EmulatedSize(pack), .error = PackError::NetworkUnrestricted});
  }
}

void MockAssetBundleLoader::GetAssetPackStateAsync(const Packs& packs, StateCallback callback) {
  uint64_t totalSize = 0;
  std::vector<AssetBundleState> states;
  for (const std::string& name : packs) {
    states.push_back({name, GetInstallStatus(name)});
    // Packs that the settings don't list add nothing to the total, although a download reports an
    // emulated size for them.
    if (const auto* pack = KnownPacks::GetMetaData(name)) totalSize += pack->Size;
  }
  callback(totalSize, states);
}

void MockAssetBundleLoader::RequestToUseMobileDataAsync(MobileDataCallback callback) {
  CoroutineDirector::StartCoroutine(Wait([self = Ref(*this), callback] {
    const bool allowed = Shared<Random>().Fraction() > 0.5f;
    // The loader may be gone after the wait. The callback is still called then, and only the field
    // is left alone.
    if (self) self->wifi = allowed;
    callback({allowed});
  }));
}

std::optional<std::filesystem::path> MockAssetBundleLoader::GetAssetPackPath(const std::string&) const {
  throw std::logic_error("Emulated packs have no folder");
}

PackStatus MockAssetBundleLoader::GetInstallStatus(const std::string& pack) {
  if (AssetSettings::Current().DeveloperMode)
    return KnownPacks::GetMetaData(pack) ? PackStatus::Completed : PackStatus::Unknown;
  return IsMarked(pack) ? PackStatus::Completed : PackStatus::NotInstalled;
}

}  // namespace Vantorel::Museum
