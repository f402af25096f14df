#pragma once

#include "hidden-object/presentation/popups/NoInternetPopUp.h"
#include "hidden-object/presentation/transition/CurtainAnim.h"
#include "hidden-object/presentation/transition/LoadingIcons.h"
#include "hidden-object/presentation/transition/TipHold.h"

namespace HiddenObject {

// Another loading curtain, of stage curtains behind a rope: "hidden-object/transition/stage-curtain". It is
// used like the doors, and opened only after its close has called back.
class LoaderComponentWrapper : public Engine::Widget {
 public:
  static Engine::Event<>& OnOpened();
  static Engine::Event<>& OnClosed();  // never raised: only the callback of AnimateIn tells

  Engine::Ref<CurtainAnim> curtainAnim;
  Engine::Ref<LoadingIconAnimation> icon;  // not active until it fades in
  Engine::Ref<Engine::Text> LoadingTxt, pleaseWaitTxt, tip_txt;
  Engine::Ref<Engine::RectNode> stanchion;
  Engine::Ref<Engine::Graphic> background;
  bool showBG = false;
  float glowStrength = 0.16f;
  FIELDS(curtainAnim, icon, LoadingTxt, pleaseWaitTxt, tip_txt, stanchion, background, showBG, glowStrength)

  void AnimateIn(Action onAnimIn);
  void AnimateOut(Action onAnimOut = {});
  void ShowNoInternet(Alerts::ResponseCallback onCloseAction) {
    NoInternetPopUp::Open(Self(), std::move(onCloseAction), "");
  }

 private:
  void RaiseStanchion();
  void DropTitle();
  void ShowIcon(Action onAnimIn);
  void showTooltip();
  void Open(const Action& onAnimOut);

  TipHold tip_;
  Engine::Motion glowTween_, scaleTween_;
};

}  // namespace HiddenObject
