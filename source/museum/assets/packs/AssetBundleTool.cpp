/*
 * Chooses where asset packs come from and forwards requests to the chosen loader, which is kept in
 * the shared ChosenLoader. SetLoader asks the store about one pack; a good answer selects the
 * store, while an error, an exception or a timeout selects the CDN. The choice has to be made
 * before a request is forwarded. An answer that arrives when a loader is already set changes
 * nothing.
 */
#include "museum/assets/packs/AssetBundleTool.h"

#include "engine/scene/Shared.h"
#include "museum/assets/packs/CDNAssetBundleLoader.h"
#include "museum/assets/packs/PADAssetBundleLoader.h"
#include "utils/WaitForResult.h"

namespace Vantorel::Museum {

using namespace Engine;
using Zelbrook::Utils::WaitForContinue;

namespace {

constexpr double kStoreTimeoutSeconds = 30;

// This value is reported to analytics if an exception has prevented the request to the store. PackError has
// no value for exceptions.
constexpr PackError kExceptionWithoutErrorCode = PackError::NoError;

struct ChosenLoader {
  std::shared_ptr<IAssetBundleLoader> loader;
};

// Returns a shared pointer rather than a reference, so the loader stays alive during the forwarded
// call even if SwitchToCDN replaces it meanwhile.
std::shared_ptr<IAssetBundleLoader> RequireLoader() {
  if (const auto loader = AssetBundleTool::Loader()) return loader;
  throw std::logic_error("AssetBundleTool was used before SetLoader has chosen a loader");
}

void UseCdnAfterStoreError(const std::string& pack, PackError error) {
  KnownPacks::LogPADStatusEvent(/*pass=*/false, pack, /*timeout=*/false, error);
  AssetBundleTool::SwitchToCDN();
}

// The error is NoError because the store hasn't given one; the timeout flag carries the reason.
void UseCdnAfterStoreTimeout(const std::string& pack) {
  KnownPacks::LogPADStatusEvent(/*pass=*/false, pack, /*timeout=*/true, PackError::NoError);
  AssetBundleTool::SwitchToCDN();
}

void LogStoreAnswer(uint64_t totalSize, size_t packCount, const AssetBundleState* packState) {
  ReportInformation("Initial PAD status check size {0}, cnt {1}{2}", totalSize, packCount,
                    packState ? fmt::format(" {0} | {1} | {2}", packState->name, EnumText(packState->status),
                                            EnumText(packState->error))
                              : "");
}

// Decides by the first state only, because SetLoader asks about a single pack. An empty answer
// counts as a failure and is logged with NoError.
void HandleStoreAnswer(const std::string& pack, uint64_t totalSize,
                       const std::vector<AssetBundleState>& states) {
  const AssetBundleState* packState = states.empty() ? nullptr : &states.front();
  LogStoreAnswer(totalSize, states.size(), packState);
  // A loader can also be here because of an earlier SetLoader or SwitchToCDN. So calling SetLoader
  // again can't bring the game back from the CDN to the store.
  const auto loaderChosenAfterTimeout = AssetBundleTool::Loader();
  if (loaderChosenAfterTimeout) return ReportInformation("returned after timeout");
  const PackError error = packState ? packState->error : PackError::NoError;
  if (!packState || error != PackError::NoError) return UseCdnAfterStoreError(pack, error);
  ReportInformation("Using Play Asset Delivery :D");
  KnownPacks::LogPADStatusEvent(/*pass=*/true, pack, /*timeout=*/false, PackError::NoError);
  Shared<ChosenLoader>().loader = std::make_shared<PADAssetBundleLoader>();
}

// Returns a Waitable that completes when the store has answered or failed.
std::shared_ptr<Waitable> AskStoreForPackState(const std::string& pack) {
  // Shared with the callback, which may run long after this function has returned or SetLoader has
  // stopped waiting.
  const auto waitForStore = std::make_shared<WaitForContinue>();
  const auto onAnswer = [pack, waitForStore](uint64_t totalSize, const auto& states) {
    waitForStore->Continue();
    HandleStoreAnswer(pack, totalSize, states);
  };
  try {
    PADAssetBundleLoader playAssetDelivery;
    playAssetDelivery.GetAssetPackStateAsync({pack}, onAnswer);
  } catch (...) {
    ReportCaughtException("The store could not be asked for asset packs");
    // Ends the wait at once. Otherwise, SetLoader would wait the full 30 seconds and then log a
    // timeout on top of this error.
    waitForStore->Continue();
    UseCdnAfterStoreError(pack, kExceptionWithoutErrorCode);
  }
  return waitForStore;
}

}  // namespace

// The name is taken by value because the coroutine still needs it after the wait, when the
// caller's string may be gone.
Routine AssetBundleTool::SetLoader(std::string packToTestAppStoreWith) {
  ReportInformation("Initial PAD check with {}", packToTestAppStoreWith);
  const auto answered = AskStoreForPackState(packToTestAppStoreWith);
  co_await Services::WaitAtMost(kStoreTimeoutSeconds, answered);
  if (answered->Waiting()) UseCdnAfterStoreTimeout(packToTestAppStoreWith);
}

// Replaces any loader chosen before. Code that still holds a pointer from Loader() keeps using the
// old one.
void AssetBundleTool::SwitchToCDN() {
  ReportInformation("Moving to firebase");
  LogCDNSwitchEvent();
  Shared<ChosenLoader>().loader = std::make_shared<CDNAssetBundleLoader>();
}

bool AssetBundleTool::IsUsingCDN() {
  // The cast of a null pointer gives null, so the result is also false while no loader has been
  // chosen.
  return dynamic_cast<CDNAssetBundleLoader*>(Loader().get()) != nullptr;
}

std::shared_ptr<IAssetBundleLoader> AssetBundleTool::Loader() {
  return Shared<ChosenLoader>().loader;
}

void AssetBundleTool::DownloadAssetPackAsync(Packs packs, IAssetBundleLoader::DownloadCallback callback) {
  RequireLoader()->DownloadAssetPackAsync(packs, std::move(callback));
}

void AssetBundleTool::GetAssetPackStateAsync(Packs packs, IAssetBundleLoader::StateCallback callback) {
  RequireLoader()->GetAssetPackStateAsync(packs, std::move(callback));
}

void AssetBundleTool::RequestToUseMobileDataAsync(IAssetBundleLoader::MobileDataCallback callback) {
  RequireLoader()->RequestToUseMobileDataAsync(std::move(callback));
}

std::optional<std::filesystem::path> AssetBundleTool::GetAssetPackPath(const std::string& packName) {
  return RequireLoader()->GetAssetPackPath(packName);
}

void AssetBundleTool::DLTest(const AssetBundleGroup& group) {
  DownloadAssetPackAsync(group.GetBundleNames(), [](const AssetBundleInfo& info) {
    ReportInformation("{0} {1} {2} {3}", info.name, EnumText(info.status), info.transferProgress,
                      EnumText(info.error));
  });
}

}  // namespace Vantorel::Museum
