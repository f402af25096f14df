#pragma once

#include "engine/canvas/ProgressBar.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Shared.h"
#include "hidden-object/presentation/popups/NoInternetPopUp.h"
#include "hidden-object/presentation/transition/GlyphAnimator.h"
#include "hidden-object/presentation/transition/TipHold.h"

namespace HiddenObject {

// The two doors of the loading curtain. Now and then they show a tip, and stay shut until it can have been
// read.
class LoaderSlidingDoors : public Engine::Widget, public Engine::Single<LoaderSlidingDoors> {
 public:
  // These outlive any one pair of doors.
  static Engine::Event<>& OnOpened();
  static Engine::Event<>& OnClosed();

  Engine::Ref<Engine::RectNode> doorLeft, doorRight, sign, tipWrapper;
  Engine::Ref<Engine::Text> LoadingTxt;
  Engine::Ref<GlyphsDoorGlassAnimator> glyphsLeft, glyphsRight;
  Engine::Ref<Engine::ProgressBar> download;
  FIELDS(doorLeft, doorRight, sign, tipWrapper, LoadingTxt, glyphsLeft, glyphsRight, download)

  void AnimateIn(Action onAnimIn);
  // When they are open, they are destroyed.
  void AnimateOut(Action onAnimOut = {});

  void ShowNoInternet(Alerts::ResponseCallback onCloseAction, const std::string& problem = "");
  void ShowDownload(float progress);
  void HideDownload() { download->Self().SetActive(false); }

 private:
  void OnCreate() override { SetOpenness(1); }
  Engine::Motion Slide(float openness, double seconds);
  void SetOpenness(float openness);
  void OnMet(const Action& onAnimIn);
  void ShowTitle();
  void showTooltip();
  void Open(const Action& onAnimOut);

  float openness_ = 1;
  bool opening_ = false;
  TipHold tip_;
  Engine::Motion slideTween_;
};

}  // namespace HiddenObject
