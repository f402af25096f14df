#include "museum/interface/side/RewardScreen.h"

#include "engine/canvas/CanvasMotions.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr double kComing = 0.5, kGoing = 0.3;

}  // namespace

void RewardScreen::OnCreate() {
  uiPanel->SetScale(0);
  backdrop->SetOpacity(0);
}

Motion RewardScreen::AnimateIn() {
  dimming_ = FadeTo(*backdrop, 1, kComing).From(0);
  return growing_ = ScaleTo(*uiPanel, 1.f, kComing).From(0).Eased(Ease::BackEaseOut);
}

bool RewardScreen::TakeAnswer() {
  SetIgnoreBackButton(true);
  return !std::exchange(answered_, true);
}

void RewardScreen::AnimateOut() {
  if (TakeAnswer()) Leave();
}

void RewardScreen::Leave(double delay) {
  Effects().Play(Sound::Leave);
  growing_.Kill();
  dimming_.Kill();
  FadeTo(*backdrop, 0, kGoing).Delay(delay);
  ScaleTo(*uiPanel, 0.f, kGoing).Delay(delay).Eased(Ease::BackEaseIn).OnEnd([this] { Close(); });
}

}  // namespace Vantorel::Museum
