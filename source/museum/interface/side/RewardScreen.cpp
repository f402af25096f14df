/*
 * Opens and closes a panel by scaling it while the background fades, and lets just the first
 * choice through.
 */
#include "museum/interface/side/RewardScreen.h"

#include "engine/canvas/CanvasMotions.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr double kAppearSeconds = 0.5, kDisappearSeconds = 0.3;

}  // namespace

void RewardScreen::OnCreate() {
  uiPanel->SetScale(0);
  backdrop->SetOpacity(0);
}

Motion RewardScreen::AnimateIn() {
  dimming_ = FadeTo(*backdrop, 1, kAppearSeconds).From(0);
  return growing_ = ScaleTo(*uiPanel, 1.f, kAppearSeconds).From(0).Eased(Ease::BackEaseOut);
}

bool RewardScreen::TryAcceptPlayersChoice() {
  SetIgnoreBackButton(true);
  // std::exchange returns the old value, so the first call sees false and later ones see true.
  return !std::exchange(hasPlayerChosen_, true);
}

void RewardScreen::AnimateOut() {
  if (TryAcceptPlayersChoice()) CloseAnimated();
}

void RewardScreen::CloseAnimated(double delay) {
  Effects().Play(Sound::Leave);
  // An opening animation that still runs would work against the closing one.
  growing_.Kill();
  dimming_.Kill();
  FadeTo(*backdrop, 0, kDisappearSeconds).Delay(delay);
  ScaleTo(*uiPanel, 0.f, kDisappearSeconds).Delay(delay).Eased(Ease::BackEaseIn).OnEnd([this] { Close(); });
}

}  // namespace Vantorel::Museum
