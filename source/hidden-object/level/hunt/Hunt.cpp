/*
 * Controls the look of one coin while it is hidden, hinted at and found. The two random opacities
 * are kept in topColor_ and bottomColor_, so the hidden look can be restored after a hint. Once
 * isCoinFound_ is set, hints, sparkles and further taps have no effect, and the coin removes
 * itself after its last animation.
 */
#include "hidden-object/level/hunt/Hunt.h"

#include "engine/canvas/CanvasMotions.h"
#include "engine/scene/Shared.h"
#include "hidden-object/level/rules/HuntCoins.h"

namespace HiddenObject {

using namespace Engine;

namespace {

constexpr Color kYellow{1, 0.92156863f, 0.015686275f, 1};

}  // namespace

void Hunt::OnCreate() {
  coin->Self().SetRotation({0, Shared<Random>().Pick(faces), 0});
}

void Hunt::applyAlpha(int hiddenCoinOpacityPercent) {
  topColor_.a = RandomCoinOpacity(hiddenCoinOpacityPercent, Shared<Random>());
  bottomColor_.a = RandomCoinOpacity(hiddenCoinOpacityPercent, Shared<Random>());
  MakeHiddenCoinPartlyTransparent();
}

void Hunt::MakeHiddenCoinPartlyTransparent() {
  coin->SetGradient(Image::Gradient::TopToBottom, topColor_, bottomColor_);
}

void Hunt::SetCoinColor(const Color& color) {
  coin->SetGradient(Image::Gradient::None, color, color);
}

void Hunt::ShowHintAnimation() {
  if (isCoinFound_) return;
  hintTween_.Kill();
  // The hint animates a single colour, so the gradient is replaced by its top colour until the
  // hint ends.
  SetCoinColor(topColor_);
  hintTween_ = ColorTo(*coin, kYellow, 1.4).Eased(Ease::QuadEaseInOut).Loops(4).BackAndForth().OnEnd([this] {
    MakeHiddenCoinPartlyTransparent();
  });
}

// The duration is ignored: the sparkles have their own limit of 3 seconds, which each call starts
// anew.
void Hunt::ShowScannerEffect(float) {
  ShowSparkles();
}

void Hunt::StopHintAnimation() {
  // Without this check, a found coin would become partly transparent again, as its hint has
  // already been killed.
  if (!hintTween_.IsActive()) return;
  hintTween_.Kill();
  MakeHiddenCoinPartlyTransparent();
}

void Hunt::ShowSparkles() {
  if (isCoinFound_) return;
  sparkles_ps->loop = true;
  sparkles_ps->Play();
  sparklesTimeout_.Kill();
  sparklesTimeout_ = AfterRealTime(3, [this] { sparkles_ps->Stop(); });
}

void Hunt::showFoundAnimation() {
  if (isCoinFound_) return;
  // Set before the event is raised, so that a handler can't cause the coin to be found twice.
  isCoinFound_ = true;
  onFound.Raise();
  hintTween_.Kill();
  // An old timeout would stop the sparkles that the next call starts for the found coin.
  sparklesTimeout_.Kill();
  ShowEffectsOfFoundCoin();
  After(kFoundDuration, [this] { Self().Destroy(); });
  audio->playClick(AudioManager::CLICKS::COIN_TINKLE);
}

void Hunt::ShowEffectsOfFoundCoin() {
  constexpr Color kOpaqueWhite{};
  SetCoinColor(kOpaqueWhite);
  sparkles_ps->loop = false;
  sparkles_ps->Play();
  glow_ps->Play();
  SpinFoundCoin();
  PunchScale(coin->Self(), 1.2f, kFoundDuration, 4, 0.2f);
  // The coin fades between 0.4 and 0.8 seconds, well before it is destroyed at 1.2.
  AlphaTo(*coin, 0, 0.4).Delay(kSecondsUntilScoreAppears);
}

void Hunt::SpinFoundCoin() {
  constexpr float kTwoTurns = 720;
  RectNode& picture = coin->Self();
  Animate(picture, 0.f, kTwoTurns, 1, [&picture](float degrees) {
    picture.SetRotation({0, degrees, 0});
  }).Eased(Ease::Linear);
}

}  // namespace HiddenObject
