#pragma once

#include "engine/canvas/ProgressBar.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Shared.h"
#include "hidden-object/presentation/popups/NoInternetPopUp.h"
#include "hidden-object/presentation/transition/GlyphAnimator.h"
#include "hidden-object/presentation/transition/LoadingTip.h"

namespace HiddenObject {

// The two sliding doors of the loading screen. Sometimes they show a tip, and then stay closed until the
// player has had time to read it.
class LoaderSlidingDoors : public Engine::Widget, public Engine::Single<LoaderSlidingDoors> {
 public:
  // These events are static, because each appearance of the loading screen creates a new object of this
  // class.
  static Engine::Event<>& OnOpened();
  static Engine::Event<>& OnClosed();

  Engine::Ref<Engine::RectNode> doorLeft, doorRight, sign, tipWrapper;
  Engine::Ref<Engine::Text> LoadingTxt;
  Engine::Ref<GlyphsDoorGlassAnimator> glyphsLeft, glyphsRight;
  Engine::Ref<Engine::ProgressBar> download;
  FIELDS(doorLeft, doorRight, sign, tipWrapper, LoadingTxt, glyphsLeft, glyphsRight, download)

  void AnimateIn(Action onDoorsClosed);
  // Opens the doors, and destroys them when they are open.
  void AnimateOut(Action onDoorsOpened = {});

  void ShowNoInternet(Alerts::ResponseCallback onCloseAction, const std::string& messageToShow = "");
  void ShowDownloadProgress(float progress);
  void HideDownloadProgress() { download->Self().SetActive(false); }

 private:
  void OnCreate() override { SetOpenness(1); }
  Engine::Motion MoveDoors(float openness, double seconds);
  void SetOpenness(float openness);
  void FinishClosing(const Action& onClosed);
  void ShowLoadingSign();
  void HideTextsOnDoors();
  void showTooltip();
  void OpenDoors(const Action& onOpened);

  float openness_ = 1;
  bool isOpening_ = false;
  LoadingTip tip_;
  Engine::Motion slideTween_;
};

}  // namespace HiddenObject
