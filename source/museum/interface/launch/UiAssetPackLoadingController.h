#pragma once

#include "engine/canvas/Button.h"
#include "museum/interface/launch/LoadingBar.h"
#include "museum/interface/launch/PackDownload.h"
#include "ui/UiElementInstance.h"

namespace Vantorel::Museum {

// The screen that downloads asset packs. It is opened with an AssetPackIntent, which names the packs, and
// stays hidden if all of them are already installed. After the download, the museum's furniture gets its
// missing pictures from the packs.
class UiAssetPackLoadingController : public Zelbrook::Vtui::UiElementInstance {
 public:
  Engine::Ref<Engine::Node> Parts;  // all visible parts of the screen
  Engine::Ref<Engine::Node> Panel, DownloadFailDialog;
  Engine::Ref<Engine::Text> DownloadSizeText;
  Engine::Ref<LoadingBar> Bar;
  Engine::Ref<Engine::Button> StartButton;
  bool AutoStart = false;
  FIELDS_OF(UiElementInstance, Parts, Panel, DownloadFailDialog, DownloadSizeText, Bar, StartButton,
            AutoStart)

  void StartDownload();
  void Quit();
  METHODS_OF(UiElementInstance, StartDownload, Quit)

 private:
  // The steps after the download. Each of them fills half of the progress bar.
  enum class LoadingStep { RegisterPictures, ReloadFurniture };

  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& openingArguments) override;
  void AddPacksToDownload(const std::vector<std::string>& packs);
  void RequestPackStates();
  void HandlePackStates(const std::vector<AssetBundleState>& states);
  void SkipDownloadOf(const std::string& installedPack);
  void OfferDownload();
  void HandleDownloadReport(const AssetBundleInfo& report);
  void RestartTimeout(std::function<void()> onTimeout);
  void HandleDownloadEnd(const PackDownload& download);
  void ReportFailure(const std::vector<std::string>& failedPacks);
  // Asks the player whether the download may use mobile data.
  void InternetWaitRequest();
  void ShowFailDialog(bool isVisible = true);
  void ShowDownloadedSize(uint64_t downloaded);
  void ShowLoadingProgress(LoadingStep step, float finishedFraction);
  // Makes the pictures in the new packs available to the game, and reloads furniture whose pictures were
  // missing. Then closes the screen.
  Engine::Routine HotloadNewBundles();
  Engine::Routine AddDownloadedPicturesToGame();

  std::vector<std::string> packsToDownload_;
  std::vector<std::string> packsWithNewPictures_;  // installed, but their pictures aren't registered yet
  uint64_t totalSize_ = 0;
  std::optional<PackDownload> download_;
  Engine::Motion timeout_;
  bool mustAskForMobileData_ = false;
};

// The part of UiAssetPackLoadingController's screen that appears after a failed download.
class UiAssetPackQuitDialog : public Engine::Widget {
 public:
  void Retry() { LoadingController().StartDownload(); }
  void Quit() { LoadingController().Quit(); }
  METHODS(Retry, Quit)

 private:
  UiAssetPackLoadingController& LoadingController() {
    return *Self().GetInParents<UiAssetPackLoadingController>();
  }
};

}  // namespace Vantorel::Museum
