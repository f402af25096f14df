#pragma once

#include "engine/canvas/ProgressBar.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Shared.h"
#include "hidden-object/presentation/popups/NoInternetPopUp.h"

namespace HiddenObject {

class GlyphsDoorGlassAnimator;

// The two doors of the loading curtain. Now and then they show a tip, and stay shut until it can have been
// read.
class LoaderSlidingDoors : public Engine::Widget, public Engine::Single<LoaderSlidingDoors> {
 public:
  // These outlive any one pair of doors.
  static Engine::Event<>& OnOpened();
  static Engine::Event<>& OnClosed();

  Engine::Ref<Engine::RectNode> doorLeft, doorRight, sign, tipWrapper;
  Engine::Ref<Engine::Text> LoadingTxt;
  Engine::Ref<Engine::ProgressBar> download;
  FIELDS(doorLeft, doorRight, sign, tipWrapper, LoadingTxt, download)

  void AnimateIn(Action onAnimIn);
  // When they are open, they are destroyed.
  void AnimateOut(Action onAnimOut = {});
  void ShowNoInternet(std::function<void(NoInternetPopUp::Response)> onCloseAction);

 private:
  void OnCreate() override;
  void OnFrame() override;
  Engine::Motion Slide(float openness, double seconds);
  void SetOpenness(float openness);
  std::vector<GlyphsDoorGlassAnimator*> Glyphs() const;
  void OnMet(const Action& onAnimIn);
  void ShowTitle();
  void showTooltip();
  void resumeAfterTipShown();

  Action onAnimOutFinished_;
  float openness_ = 1;
  bool showingTip_ = false, callAnimateOut_ = false;
  Engine::Motion slideTween_;
};

}  // namespace HiddenObject
