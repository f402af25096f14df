/*
 * Finds the installed asset packs with sprite sheets and records their folders in the shared
 * InstalledPacks. UpdateAssetPacks takes the names from the settings, has a loader chosen and runs
 * CheckStatus, which waits for the states and passes each to HandleAssetPackStatus. If there are
 * errors while the app store is in use, the check is repeated with the game's own server. Errors
 * are collected in a list that the caller owns and the routines change by reference.
 */
#include "museum/assets/sheets/SpritesheetPacks.h"

#include <fmt/ranges.h>

#include "engine/base/Utf8.h"
#include "museum/assets/AssetSettings.h"
#include "museum/assets/packs/AssetBundleTool.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr double kStateTimeoutSeconds = 180;

struct InstalledPacks {
  std::map<std::string, std::filesystem::path> folders;
};

void AddInstalledPack(const std::string& pack) {
  auto& folders = Shared<InstalledPacks>().folders;
  if (folders.contains(pack)) return;
  const auto folder = AssetBundleTool::GetAssetPackPath(pack);
  if (!folder) return;
  folders[pack] = *folder;
  ReportInformation("AssetPack {} installed in \"{}\"", pack, folder->string());
}

// Asset packs are downloaded from the app store if it can tell the state of the first pack, and otherwise
// from the game's own server.
Routine ChooseAppStoreOrOwnServer(const std::vector<std::string>& packs) {
  // Needs at least one pack; UpdateAssetPacks returns early if there are none.
  return AssetBundleTool::SetLoader(packs.front());
}

void SwitchToOwnServer() {
  AssetBundleTool::SwitchToCDN();
  // Folders found through the app store must go, because AddInstalledPack skips packs that already
  // have one.
  Shared<InstalledPacks>().folders.clear();
}

// Called if the app store has reported `errors`. Switches to the game's own server and checks the packs
// there. If the server reports no errors, clears `errors`. Otherwise adds the server's errors to `errors`.
Routine UseOwnServerInsteadOfAppStore(std::vector<std::string> packs, SpritesheetPacks::Errors& errors) {
  SwitchToOwnServer();
  // A separate list shows whether the server itself had errors, while `errors` still holds those
  // of the app store for the report.
  SpritesheetPacks::Errors serverErrors;
  co_await SpritesheetPacks::CheckStatus(packs, serverErrors);
  if (serverErrors.empty()) {
    ReportWarning("PAD errored after inital check, moved to CDN:\n {}", fmt::join(errors, "\n"));
    co_return errors.clear();
  }
  errors.push_back("CDN Errored: ");
  errors.insert(errors.end(), serverErrors.begin(), serverErrors.end());
}

Routine FindInstalledPacks(std::vector<std::string> packs) {
  ReportInformation("Core asset packs downloaded: {}",
                    Shared<Services::PackDelivery>().CorePacksDownloaded());
  co_await ChooseAppStoreOrOwnServer(packs);
  SpritesheetPacks::Errors errors;
  co_await SpritesheetPacks::CheckStatus(packs, errors);
  // If the game's own server was chosen from the start, there is nothing to switch to, and its
  // errors are reported directly.
  const bool usesAppStore = !AssetBundleTool::IsUsingCDN();
  if (usesAppStore && !errors.empty()) co_await UseOwnServerInsteadOfAppStore(packs, errors);
  if (!errors.empty()) ReportError("Asset pack errors:\n {}", fmt::join(errors, "\n"));
}

// Asks the current loader for the states of the asset packs. If the loader is replaced before it replies, its
// reply is ignored, and the returned FutureAnswer never finishes.
Services::FutureAnswer<Services::PackStates> RequestPackStates(const std::vector<std::string>& packs) {
  const auto answer = Services::MakeUnfinishedAnswer<Services::PackStates>();
  AssetBundleTool::GetAssetPackStateAsync(
      packs, [answer, loaderAtRequest = AssetBundleTool::Loader()](uint64_t size, const auto& states) {
        const bool hasLoaderBeenReplaced = AssetBundleTool::Loader() != loaderAtRequest;
        if (!hasLoaderBeenReplaced) answer->Finish({size, states});
      });
  return answer;
}

}  // namespace

std::vector<std::string> SpritesheetPacks::SpritesheetAssetPackNames() {
  for (const AssetBundleGroup& group : AssetSettings::Current().AssetBundlesGroups) {
    // Case doesn't matter: "SpriteSheets" matches, too. If several groups match, the first is
    // used.
    if (ToLower(group.Name) == "spritesheets") return group.GetBundleNames();
  }
  return {};
}

const std::map<std::string, std::filesystem::path>& SpritesheetPacks::InstalledAssetPacks() {
  return Shared<InstalledPacks>().folders;
}

Routine SpritesheetPacks::UpdateAssetPacks() {
  ReportInformation("Updating asset packs");
  const auto packsInSettings = SpritesheetAssetPackNames();
  if (packsInSettings.empty()) co_return ReportInformation("No asset packs added attached");
  co_await FindInstalledPacks(packsInSettings);
}

Routine SpritesheetPacks::CheckStatus(std::vector<std::string> packs, Errors& errors) {
  const auto answer = RequestPackStates(packs);
  co_await Services::WaitAtMost(kStateTimeoutSeconds, answer);
  // A timeout is logged but adds nothing to `errors`, so it doesn't cause a switch to the game's
  // own server.
  if (answer->Waiting()) co_return ReportError("Timed out waiting for asset pack states");

  const Services::PackStates& receivedStates = answer->Result();
  ReportInformation("received {0} asset pack states, total size {1}", receivedStates.states.size(),
                    receivedStates.totalSize);
  for (const AssetBundleState& state : receivedStates.states) HandleAssetPackStatus(state, errors);
}

void SpritesheetPacks::HandleAssetPackStatus(const AssetBundleState& pack, Errors& errors) {
  const std::string status = EnumText(pack.status), error = EnumText(pack.error);
  ReportInformation("AssetPack: {0} : {1} | {2}", pack.name, status, error);
  // Names the loader in each error, because the lists of the app store and the server may be
  // joined.
  const char* nameOfLoader = AssetBundleTool::Loader()->TypeName();
  // An error counts more than the status: a pack that is Completed but has an error isn't recorded
  // as installed.
  if (pack.error != PackError::NoError) {
    errors.push_back(
        fmt::format("{0}: AssetPack Error: {1} : {2} | {3}", nameOfLoader, pack.name, status, error));
  } else if (pack.status == PackStatus::Completed) {
    AddInstalledPack(pack.name);
  } else if (pack.status != PackStatus::Pending && pack.status != PackStatus::NotInstalled) {
    // Reached for states other than Completed, Pending and NotInstalled. The last two aren't
    // errors; the pack just isn't recorded.
    errors.push_back(fmt::format("{0}: Asset Pack Issue: {1} : {2}", nameOfLoader, pack.name, status));
  }
}

}  // namespace Vantorel::Museum
