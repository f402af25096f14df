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

constexpr double kTimeoutSeconds = 60;

double Megabytes(uint64_t bytes) {
  return static_cast<double>(bytes) / (1024 * 1024);
}

uint64_t ExpectedSize(const std::vector<std::string>& packs) {
  const auto& groups = MetagameSettings::Current().AssetBundlesGroups;
  uint64_t size = 0;
  for (const std::string& pack : packs)
    size += AssetBundleGroupExtensions::TryGetSize(groups, pack).value_or(0);
  return size;
}

}  // namespace

void UiAssetPackLoadingController::HandleIntent(const Zelbrook::Vtui::UiIntentRef& openingArguments) {
  const auto* wanted = openingArguments ? openingArguments->As<AssetPackIntent>() : nullptr;
  if (!wanted || wanted->PackIDs.empty()) return Close();
  Engine::Node& visibleParts = *Parts;
  visibleParts.SetActive(false);
  AddPacksToLoad(wanted->PackIDs);
  RequestPackStates();
}

void UiAssetPackLoadingController::AddPacksToLoad(const std::vector<std::string>& packs) {
  Progression::AddNeededAssetPacks(packs);
  for (const std::string& pack : packs) {
    if (std::ranges::find(packsToLoad_, pack) == packsToLoad_.end()) packsToLoad_.push_back(pack);
  }
}

void UiAssetPackLoadingController::RequestPackStates() {
  if (!AssetBundleTool::Loader()) AssetBundleTool::SwitchToCDN();
  const auto assumeNothingIsInstalled = [this] { HandlePackStates({}); };
  RestartTimeout(assumeNothingIsInstalled);
  AssetBundleTool::GetAssetPackStateAsync(
      packsToLoad_, [self = Ref(*this)](uint64_t, const std::vector<AssetBundleState>& states) {
        if (self) self->HandlePackStates(states);
      });
}

void UiAssetPackLoadingController::HandlePackStates(const std::vector<AssetBundleState>& states) {
  timeout_.Kill();
  for (const AssetBundleState& state : states) {
    const bool isInstalled = state.status == PackStatus::Completed;
    const bool wasWaitingForPack = isInstalled && std::erase(packsToLoad_, state.name) > 0;
    if (!wasWaitingForPack) continue;
    // If the launch couldn't check which packs are installed, the pictures of an installed pack aren't
    // registered yet.
    if (BundledAssets::ContainsUnregisteredSpritesheets(state.name)) unregisteredPacks_.push_back(state.name);
  }
  const bool mustDownload = !packsToLoad_.empty(), hasNewPictures = !unregisteredPacks_.empty();
  if (mustDownload) return OfferDownload();
  if (!hasNewPictures) return Close();
  StartRoutine(HotloadNewBundles());
}

void UiAssetPackLoadingController::OfferDownload() {
  totalSize_ = ExpectedSize(packsToLoad_);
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
  if (mustAskForMobileData_) return InternetWaitRequest();
  StartButton->SetInteractable(false);
  if (!download_) download_.emplace(packsToLoad_);
  RestartTimeout([this] { ShowFailDialog(); });
  AssetBundleTool::DownloadAssetPackAsync(packsToLoad_, [self = Ref(*this)](const AssetBundleInfo& report) {
    if (self) self->HandleDownloadReport(report);
  });
}

void UiAssetPackLoadingController::HandleDownloadReport(const AssetBundleInfo& report) {
  if (!download_) return;
  const auto showFailDialog = [this] { ShowFailDialog(); };
  RestartTimeout(showFailDialog);
  // Without any connection, don't ask whether mobile data may be used. If the packs come from the game's own
  // server, the answer is always yes and the download starts again, so it would fail and start again without
  // end.
  const bool isWaitingForWifi = report.status == PackStatus::WaitingForWifi;
  const bool hasMobileConnection = report.error != PackError::NetworkError;
  if (isWaitingForWifi && hasMobileConnection) return InternetWaitRequest();
  download_->AddProgressReport(report);
  ShowDownloadedSize(download_->BytesDownloaded());
  Bar->SetLoading(download_->Progress(totalSize_), Localized("Downloading"));
  if (download_->HasEnded()) EndDownload(*std::exchange(download_, std::nullopt));
}

// Calls `onTimeout` if there is no news about the packs for kTimeoutSeconds, because a loader may
// never answer. Each call starts the time again.
void UiAssetPackLoadingController::RestartTimeout(std::function<void()> onTimeout) {
  timeout_.Kill();
  timeout_ = AfterRealTime(kTimeoutSeconds, std::move(onTimeout));
}

void UiAssetPackLoadingController::EndDownload(const PackDownload& download) {
  timeout_.Kill();
  for (const std::string& pack : download.CompletedPacks()) {
    std::erase(packsToLoad_, pack);
    unregisteredPacks_.push_back(pack);
  }
  if (!download.FailedPacks().empty()) {
    ShowFailDialog();
    ReportError("Failed to load asset packs: {}", fmt::format("{}", fmt::join(download.FailedPacks(), ", ")));
  } else if (packsToLoad_.empty()) {
    StartRoutine(HotloadNewBundles());
  } else {
    StartDownload();  // downloads the packs that were requested meanwhile
  }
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

void UiAssetPackLoadingController::ShowLoadingProgress(float progress) {
  Bar->SetLoading(progress, Localized("Loading"));
}

// Registers the pictures of the downloaded packs, which fills the first half of the progress bar. Then the
// furniture gets its new pictures, which fills the second half.
Routine UiAssetPackLoadingController::HotloadNewBundles() {
  const std::vector<std::string> newPacks = std::exchange(unregisteredPacks_, {});
  for (size_t i = 0; i < newPacks.size(); ++i) {
    const auto folder = AssetBundleTool::GetAssetPackPath(newPacks[i]);
    if (!folder) continue;
    const auto showRegistrationProgress = [&](float fractionOfPack) {
      const float registeredFraction =
          (static_cast<float>(i) + fractionOfPack) / static_cast<float>(newPacks.size());
      const float firstHalfOfBar = registeredFraction / 2;
      ShowLoadingProgress(firstHalfOfBar);
    };
    co_await BundledAssets::RegisterSpriteSheetBundle(
        newPacks[i], AssetBundle::LoadFromFile(AssetBundle::BundlePath(*folder, newPacks[i])),
        showRegistrationProgress);
    co_await NextFrame{};
  }
  const auto showReloadingProgress = [self = Ref(*this)](float reloadedFraction) {
    const float secondHalfOfBar = (1 + reloadedFraction) / 2;
    if (self) self->ShowLoadingProgress(secondHalfOfBar);
  };
  co_await MetagameCore::Current()->Furnisher->ReloadSprites(showReloadingProgress);
  Close();
}

void UiAssetPackLoadingController::Quit() {
  World::Current().Quit();
}

}  // namespace Vantorel::Museum
