#pragma once

#include "engine/canvas/Button.h"
#include "museum/interface/launch/LoadingBar.h"
#include "museum/interface/launch/PackDownload.h"
#include "ui/UiElementInstance.h"

namespace Vantorel::Museum {

// Sees to it that the packs of an AssetPackIntent are on the device and their pictures in the museum; it
// stays unseen when they are there already.
class UiAssetPackLoadingController : public Zelbrook::Vtui::UiElementInstance {
 public:
  Engine::Ref<Engine::Node> Parts;  // all that is seen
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
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& intent) override;
  void HandleStates(const std::vector<AssetBundleState>& states);
  void HandleReport(const AssetBundleInfo& report);
  void AwaitWord(std::function<void()> onSilence);
  void EndAttempt(const PackDownload& attempt);
  void InternetWaitRequest();
  void ShowFailDialog(bool shown);
  void ShowSize(uint64_t downloaded);
  void ShowLoading(float progress);
  Engine::Routine HotloadNewBundles();

  std::vector<std::string> packsToLoad_, packsDownloaded_;
  uint64_t totalSize_ = 0;
  std::optional<PackDownload> attempt_;
  Engine::Motion silence_;
  bool waitingForWiFi_ = false;
};

// The part of that screen which is shown when a download has failed.
class UiAssetPackQuitDialog : public Engine::Widget {
 public:
  void Retry() { Screen().StartDownload(); }
  void Quit() { Screen().Quit(); }
  METHODS(Retry, Quit)

 private:
  UiAssetPackLoadingController& Screen() { return *Self().GetInParents<UiAssetPackLoadingController>(); }
};

}  // namespace Vantorel::Museum
