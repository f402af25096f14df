#pragma once

#include "hidden-object/presentation/popups/NoInternetPopUp.h"
#include "hidden-object/presentation/transition/CurtainAnim.h"
#include "hidden-object/presentation/transition/LoadingIcons.h"
#include "hidden-object/presentation/transition/LoadingTip.h"

namespace HiddenObject {

// An alternative loading screen: stage curtains behind a rope. Its template is
// "hidden-object/transition/stage-curtain". Use it like LoaderSlidingDoors, but call AnimateOut only after
// AnimateIn has called back.
class LoaderComponentWrapper : public Engine::Widget {
 public:
  static Engine::Event<>& OnOpened();
  static Engine::Event<>& OnClosed();  // never raised; use the callback of AnimateIn

  Engine::Ref<CurtainAnim> curtainAnim;
  Engine::Ref<LoadingIconAnimation> icon;  // its node is inactive until it fades in
  Engine::Ref<Engine::Text> LoadingTxt, pleaseWaitTxt, tip_txt;
  Engine::Ref<Engine::RectNode> stanchion;
  Engine::Ref<Engine::Graphic> background;
  bool showBG = false;
  float glowStrength = 0.16f;
  FIELDS(curtainAnim, icon, LoadingTxt, pleaseWaitTxt, tip_txt, stanchion, background, showBG, glowStrength)

  void AnimateIn(Action onCurtainClosed);
  void AnimateOut(Action onCurtainOpened = {});
  void ShowNoInternet(Alerts::ResponseCallback onCloseAction) {
    NoInternetPopUp::Open(Self(), std::move(onCloseAction), "");
  }

 private:
  void SlideInRopeBarrier();
  void DropLoadingTextIntoView();
  Engine::Motion FadeInLoadingIcon();
  void FinishClosingCurtains(const Action& onCurtainClosed);
  void StartLoadingTextGlow();
  void showTooltip();
  void OpenCurtains(const Action& onOpened);

  LoadingTip tip_;
  Engine::Motion glowTween_, scaleTween_;
};

}  // namespace HiddenObject
