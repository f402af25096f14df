#include "hidden-object/presentation/transition/LoaderSlidingDoors.h"

#include "engine/canvas/CanvasMotions.h"
#include "hidden-object/core/state/GameSO.h"

namespace HiddenObject {

using namespace Engine;

namespace {

struct DoorEvents {
  Event<> opened, closed;
};

}  // namespace

Event<>& LoaderSlidingDoors::OnOpened() {
  return Shared<DoorEvents>().opened;
}
Event<>& LoaderSlidingDoors::OnClosed() {
  return Shared<DoorEvents>().closed;
}

void LoaderSlidingDoors::AnimateIn(Action onAnimIn) {
  slideTween_ = Slide(0, 0.25).OnEnd([this, onAnimIn] { OnMet(onAnimIn); });
}

void LoaderSlidingDoors::OnMet(const Action& onAnimIn) {
  glyphsLeft->Play();
  glyphsRight->Play();
  ShowTitle();
  Shared<LoaderSO>().curtainClosed = true;
  showTooltip();
  CallIfSet(onAnimIn);
  OnClosed().Raise();
}

void LoaderSlidingDoors::ShowTitle() {
  sign->SetActive(true);
  FadeTo(*sign, 1, 0.8).From(0).OnEnd([this] {
    ColorTo(*LoadingTxt, {0.99f, 0.668f, 0, 1}, 0.8).Eased(Ease::QuadEaseInOut).Loops(-1).BackAndForth();
  });
}

void LoaderSlidingDoors::showTooltip() {
  if (!TipHold::IsDue()) return;
  tipWrapper->GetInChildren<Text>()->SetText(TipHold::Compose());
  tipWrapper->SetActive(true);
  FadeTo(*tipWrapper, 1, 0.8).From(0);
  tip_.Begin(*this);
}

void LoaderSlidingDoors::AnimateOut(Action onAnimOut) {
  if (opening_) return;
  slideTween_.Complete();  // whoever waits for them to meet is still told
  tip_.WhenOver([this, onAnimOut] { Open(onAnimOut); });
}

void LoaderSlidingDoors::Open(const Action& onAnimOut) {
  if (std::exchange(opening_, true)) return;
  tipWrapper->SetActive(false);
  Shared<LoaderSO>().curtainClosed = false;
  glyphsLeft->Stop();
  glyphsRight->Stop();
  sign->SetActive(false);
  Slide(1, 0.2).OnEnd([this, onAnimOut] {
    CallIfSet(onAnimOut);
    OnOpened().Raise();
    Self().Destroy();
  });
}

Motion LoaderSlidingDoors::Slide(float openness, double seconds) {
  return Animate(*this, openness_, openness, seconds, [this](float value) { SetOpenness(value); })
      .Eased(Ease::QuadEaseInOut);
}

// By their anchors, so that they stay shut whatever becomes of the window.
void LoaderSlidingDoors::SetOpenness(float openness) {
  openness_ = openness;
  const float gap = openness / 2;
  doorLeft->SetAnchors({-gap, 0}, {0.5f - gap, 1});
  doorRight->SetAnchors({0.5f + gap, 0}, {1 + gap, 1});
}

void LoaderSlidingDoors::ShowNoInternet(Alerts::ResponseCallback onCloseAction, const std::string& problem) {
  NoInternetPopUp::Open(Self(), std::move(onCloseAction), problem);
}

void LoaderSlidingDoors::ShowDownload(float progress) {
  download->Self().SetActive(true);
  download->SetValue(progress);
}

}  // namespace HiddenObject
