/*
 * Makes sure that the requested asset packs are installed and that the game can use their
 * pictures. The loader is first asked which packs are installed; the others are downloaded, after
 * a tap on the start button or automatically. Then the pictures are registered and the furniture
 * is reloaded. A pack leaves packsToDownload_ once it is installed, so a retry after a failure
 * requests only the rest. The loader answers in callbacks, which check a reference to the screen
 * because it may be gone by then, and one shared timeout limits the wait for pack states and
 * download reports.
 */
#include "museum/interface/launch/UiAssetPackLoadingController.h"

#include <fmt/ranges.h>
#include "engine/scene/World.h"
#include "museum/assets/packs/AssetBundleTool.h"
#include "museum/assets/sheets/BundledAssets.h"
#include "museum/data/MetagameSettings.h"
#include "museum/data/save/Progression.h"
#include "museum/data/tasks/TaskManager.h"
#include "museum/data/text/Localization.h"
#include "museum/launch/MetagameCore.h"
#include "museum/scripting/intents/LaunchIntents.h"
#include "museum/world/furnishing/MuseumFurnisher.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

// Limits the silence between two reports, not the whole download: with a report every 50 seconds,
// even a download of an hour doesn't time out.
constexpr double kTimeoutSeconds = 60;

double Megabytes(uint64_t bytes) {
  // The cast comes before the division, so fractions survive: 1572864 bytes give 1.5.
  return static_cast<double>(bytes) / (1024 * 1024);
}

// A pack without a known size counts as 0 bytes, so the total can be smaller than the real
// download.
uint64_t ExpectedSize(const std::vector<std::string>& packs) {
  const auto& groups = MetagameSettings::Current().AssetBundlesGroups;
  uint64_t size = 0;
  for (const std::string& pack : packs)
    size += AssetBundleGroupExtensions::TryGetSize(groups, pack).value_or(0);
  return size;
}

// Returns whether the player must be asked to allow mobile data, because the download is waiting for Wi-Fi.
// CDNAssetBundleLoader also reports WaitingForWifi if the device is offline. Permission wouldn't help then,
// but would start the failing download again and again.
bool MustAskForMobileData(const AssetBundleInfo& report) {
  const bool isOffline = report.error == PackError::NetworkError;
  return report.status == PackStatus::WaitingForWifi && !isOffline;
}

}  // namespace

void UiAssetPackLoadingController::HandleIntent(const Zelbrook::Vtui::UiIntentRef& openingArguments) {
  const auto* wanted = openingArguments ? openingArguments->As<AssetPackIntent>() : nullptr;
  if (!wanted || wanted->PackIDs.empty()) return Close();
  Engine::Node& visibleParts = *Parts;
  // The screen stays invisible until OfferDownload knows that something is left to download.
  visibleParts.SetActive(false);
  AddPacksToDownload(wanted->PackIDs);
  RequestPackStates();
}

void UiAssetPackLoadingController::AddPacksToDownload(const std::vector<std::string>& packs) {
  Progression::AddNeededAssetPacks(packs);
  for (const std::string& pack : packs) {
    // The list keeps each pack once, even if the screen is opened again with packs that are still
    // waiting.
    if (std::ranges::find(packsToDownload_, pack) == packsToDownload_.end()) packsToDownload_.push_back(pack);
  }
}

void UiAssetPackLoadingController::RequestPackStates() {
  if (!AssetBundleTool::Loader()) AssetBundleTool::SwitchToCDN();
  const auto assumeNothingIsInstalled = [this] { HandlePackStates({}); };
  // An empty answer leaves all packs in packsToDownload_, so after a timeout they are all offered
  // for download. The timeout starts before the request, so that even an immediate answer can stop
  // it.
  RestartTimeout(assumeNothingIsInstalled);
  AssetBundleTool::GetAssetPackStateAsync(
      packsToDownload_, [self = Ref(*this)](uint64_t, const std::vector<AssetBundleState>& states) {
        if (self) self->HandlePackStates(states);
      });
}

void UiAssetPackLoadingController::HandlePackStates(const std::vector<AssetBundleState>& states) {
  timeout_.Kill();
  for (const AssetBundleState& pack : states) {
    const bool isInstalled = pack.status == PackStatus::Completed;
    if (isInstalled) SkipDownloadOf(pack.name);
  }
  // Pictures are registered only when nothing is left to download. Until then, installed packs
  // wait in packsWithNewPictures_ and are handled together with the downloaded ones.
  if (!packsToDownload_.empty()) return OfferDownload();
  if (packsWithNewPictures_.empty()) return Close();
  StartRoutine(HotloadNewBundles());
}

// The launch registers the pictures of one pack after another, and stops at the first pack that it doesn't
// find. So the pictures of an installed pack may still have to be registered.
void UiAssetPackLoadingController::SkipDownloadOf(const std::string& installedPack) {
  // std::erase returns 0 for a pack that isn't in the list, so packs that weren't requested are
  // ignored, and a pack that is reported twice is queued once.
  const bool wasRequested = std::erase(packsToDownload_, installedPack) > 0;
  if (wasRequested && BundledAssets::ContainsUnregisteredSpritesheets(installedPack))
    packsWithNewPictures_.push_back(installedPack);
}

void UiAssetPackLoadingController::OfferDownload() {
  // Must be set before ShowDownloadedSize, which prints it as the total.
  totalSize_ = ExpectedSize(packsToDownload_);
  ShowDownloadedSize(0);
  Parts->SetActive(true);
  const bool startsItself = AutoStart || TaskManager::AutomateAllInteraction();
  StartButton->Self().SetActive(!startsItself);
  StartButton->SetInteractable(true);
  Progression::Save(/*saveRemote=*/true, /*force=*/false);
  if (startsItself) StartDownload();
}

void UiAssetPackLoadingController::StartDownload() {
  ShowFailDialog(/*isVisible=*/false);
  // The flag is set once the player has refused mobile data, so a retry asks again first. A
  // permission clears the flag before it calls this method, which keeps the two methods from
  // calling each other forever.
  if (mustAskForMobileData_) return InternetWaitRequest();
  StartButton->SetInteractable(false);
  // After a timeout or a question about mobile data, the earlier record of the download is still
  // there and is continued.
  if (!download_) download_.emplace(packsToDownload_);
  RestartTimeout([this] { ShowFailDialog(); });
  const auto handleReport = [self = Ref(*this)](const AssetBundleInfo& report) {
    if (self) self->HandleDownloadReport(report);
  };
  AssetBundleTool::DownloadAssetPackAsync(packsToDownload_, handleReport);
}

void UiAssetPackLoadingController::HandleDownloadReport(const AssetBundleInfo& report) {
  // Ignores reports that arrive after the download has ended and its record is gone.
  if (!download_) return;
  RestartTimeout([this] { ShowFailDialog(); });
  if (MustAskForMobileData(report)) return InternetWaitRequest();
  download_->AddProgressReport(report);
  ShowDownloadedSize(download_->BytesDownloaded());
  Bar->SetLoading(download_->Progress(totalSize_), Localized("Downloading"));
  // Empties download_ before the end is handled, because HandleDownloadEnd may call StartDownload,
  // which creates a new record only if there is none.
  if (download_->HasEnded()) HandleDownloadEnd(*std::exchange(download_, std::nullopt));
}

// Calls `onTimeout` if there is no news about the packs for kTimeoutSeconds, because a loader may
// never answer. Each call starts the time again.
void UiAssetPackLoadingController::RestartTimeout(std::function<void()> onTimeout) {
  timeout_.Kill();
  timeout_ = AfterRealTime(kTimeoutSeconds, std::move(onTimeout));
}

void UiAssetPackLoadingController::HandleDownloadEnd(const PackDownload& download) {
  timeout_.Kill();
  // If pack A succeeds and pack B fails, A moves to packsWithNewPictures_ and only B stays for the
  // retry. The pictures of A are registered when B has arrived too.
  for (const std::string& pack : download.CompletedPacks()) {
    std::erase(packsToDownload_, pack);
    packsWithNewPictures_.push_back(pack);
  }
  if (!download.FailedPacks().empty()) return ReportFailure(download.FailedPacks());
  // What is left here has neither completed nor failed, such as packs that were added while the
  // download was running.
  const bool wereMorePacksRequested = !packsToDownload_.empty();
  if (wereMorePacksRequested) return StartDownload();
  StartRoutine(HotloadNewBundles());
}

void UiAssetPackLoadingController::ReportFailure(const std::vector<std::string>& failedPacks) {
  ShowFailDialog();
  ReportError("Failed to load asset packs: {}", fmt::format("{}", fmt::join(failedPacks, ", ")));
}

void UiAssetPackLoadingController::InternetWaitRequest() {
  AssetBundleTool::RequestToUseMobileDataAsync(
      [self = Ref(*this)](AssetBundleUseMobileDataRequestResult answer) {
        if (!self) return;
        self->mustAskForMobileData_ = !answer.allowed;
        answer.allowed ? self->StartDownload() : self->ShowFailDialog();
      });
}

void UiAssetPackLoadingController::ShowFailDialog(bool isVisible) {
  DownloadFailDialog->SetActive(isVisible);
  Panel->SetActive(!isVisible);
}

void UiAssetPackLoadingController::ShowDownloadedSize(uint64_t downloaded) {
  DownloadSizeText->SetText(fmt::format("{:.2f}/{:.2f} MB", Megabytes(downloaded), Megabytes(totalSize_)));
}

void UiAssetPackLoadingController::ShowLoadingProgress(LoadingStep step, float finishedFraction) {
  // Must match the number of values in LoadingStep, whose order gives the number of finished
  // steps. Half of ReloadFurniture gives (1 + 0.5) / 2 = 0.75.
  constexpr float kNumberOfSteps = 2;
  const float finishedSteps = static_cast<float>(step) + finishedFraction;
  Bar->SetLoading(finishedSteps / kNumberOfSteps, Localized("Loading"));
}

Routine UiAssetPackLoadingController::HotloadNewBundles() {
  // The pictures must be registered before the furniture looks for them. If this step returns
  // false, the furniture isn't reloaded and the screen isn't closed here.
  const bool hasSucceeded = co_await AddDownloadedPicturesToGame();
  if (!hasSucceeded) co_return;
  const auto showFurnitureProgress = [self = Ref(*this)](float finishedFraction) {
    if (self) self->ShowLoadingProgress(LoadingStep::ReloadFurniture, finishedFraction);
  };
  co_await MetagameCore::Current()->Furnisher->ReloadSprites(showFurnitureProgress);
  Close();
}

// Makes the pictures of the new packs available to the game.
Routine UiAssetPackLoadingController::AddDownloadedPicturesToGame() {
  // Takes the list out of the member, because HandleDownloadEnd could add packs to it while this
  // routine is waiting.
  const std::vector<std::string> packs = std::exchange(packsWithNewPictures_, {});
  for (size_t i = 0; i < packs.size(); ++i) {
    const auto folder = AssetBundleTool::GetAssetPackPath(packs[i]);
    if (!folder) continue;
    const auto packFile = AssetBundle::BundlePath(*folder, packs[i]);
    // With four packs, half of the second one gives (1 + 0.5) / 4 = 0.375 of this step, which is
    // 0.1875 of the whole bar.
    const auto showProgress = [&](float fractionOfPack) {
      const float finishedPacks = static_cast<float>(i) + fractionOfPack;
      ShowLoadingProgress(LoadingStep::RegisterPictures, finishedPacks / static_cast<float>(packs.size()));
    };
    co_await BundledAssets::RegisterSpriteSheetBundle(packs[i], AssetBundle::LoadFromFile(packFile),
                                                      showProgress);
    // Lets the game run a frame between two packs.
    co_await NextFrame{};
  }
}

void UiAssetPackLoadingController::Quit() {
  World::Current().Quit();
}

}  // namespace Vantorel::Museum
