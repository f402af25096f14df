/*
 * Slides two door halves over the screen, keeps them shut while a tip is being read, then slides
 * them apart and destroys the whole object. AnimateIn leads to FinishClosing, which starts the
 * glyphs, the sign and perhaps a tip. AnimateOut first brings a running slide to its end, then
 * lets tip_ decide when OpenDoors runs. Both directions move openness_, where 0 is closed and 1 is
 * open.
 */
#include "hidden-object/presentation/transition/LoaderSlidingDoors.h"

#include "engine/canvas/CanvasMotions.h"
#include "hidden-object/core/state/GameSO.h"

namespace HiddenObject {

using namespace Engine;

namespace {

struct SlidingDoorEvents {
  Event<> opened, closed;
};

}  // namespace

Event<>& LoaderSlidingDoors::OnOpened() {
  return Shared<SlidingDoorEvents>().opened;
}
Event<>& LoaderSlidingDoors::OnClosed() {
  return Shared<SlidingDoorEvents>().closed;
}

void LoaderSlidingDoors::AnimateIn(Action onDoorsClosed) {
  slideTween_ = MoveDoors(0, 0.25).OnEnd([this, onDoorsClosed] { FinishClosing(onDoorsClosed); });
}

void LoaderSlidingDoors::FinishClosing(const Action& onClosed) {
  glyphsLeft->Play();
  glyphsRight->Play();
  ShowLoadingSign();
  // Set before the callback and the event, so that the code they run already finds the curtain
  // closed.
  Shared<LoaderSO>().curtainClosed = true;
  showTooltip();
  CallIfSet(onClosed);
  OnClosed().Raise();
}

void LoaderSlidingDoors::ShowLoadingSign() {
  sign->SetActive(true);
  FadeTo(*sign, 1, 0.8).From(0).OnEnd([this] {
    ColorTo(*LoadingTxt, {0.99f, 0.668f, 0, 1}, 0.8).Eased(Ease::QuadEaseInOut).Loops(-1).BackAndForth();
  });
}

void LoaderSlidingDoors::showTooltip() {
  if (!LoadingTip::ShouldShow()) return;
  tipWrapper->GetInChildren<Text>()->SetText(LoadingTip::ComposeText());
  tipWrapper->SetActive(true);
  FadeTo(*tipWrapper, 1, 0.8).From(0);
  tip_.StartMinimumReadingTime(*this);
}

void LoaderSlidingDoors::AnimateOut(Action onDoorsOpened) {
  if (isOpening_) return;
  slideTween_.Complete();  // if the doors are still closing, this calls the callback of AnimateIn
  // Must follow Complete: FinishClosing may start a tip, and its reading time has to be running
  // before tip_ is asked. A further call during that time replaces the waiting callback.
  tip_.CallAfterReadingTime([this, onDoorsOpened] { OpenDoors(onDoorsOpened); });
}

void LoaderSlidingDoors::OpenDoors(const Action& onOpened) {
  // This can be reached twice, for example when the callback run by Complete calls AnimateOut
  // itself. Only the first call opens the doors.
  if (std::exchange(isOpening_, true)) return;
  Shared<LoaderSO>().curtainClosed = false;
  HideTextsOnDoors();
  constexpr float kCompletelyOpen = 1;
  MoveDoors(kCompletelyOpen, 0.2).OnEnd([this, onOpened] {
    CallIfSet(onOpened);
    OnOpened().Raise();
    Self().Destroy();
  });
}

void LoaderSlidingDoors::HideTextsOnDoors() {
  tipWrapper->SetActive(false);
  glyphsLeft->Stop();
  glyphsRight->Stop();
  sign->SetActive(false);
}

Motion LoaderSlidingDoors::MoveDoors(float openness, double seconds) {
  return Animate(*this, openness_, openness, seconds, [this](float value) { SetOpenness(value); })
      .Eased(Ease::QuadEaseInOut);
}

// Places the doors by their anchors, so that closed doors still cover the screen after a change of the
// window's size.
void LoaderSlidingDoors::SetOpenness(float openness) {
  openness_ = openness;
  // Each door moves by half the screen's width at most. At openness 0.5 the gap is 0.25, so the
  // left door spans -0.25 to 0.25 and the right one 0.75 to 1.25.
  const float gap = openness / 2;
  doorLeft->SetAnchors({-gap, 0}, {0.5f - gap, 1});
  doorRight->SetAnchors({0.5f + gap, 0}, {1 + gap, 1});
}

void LoaderSlidingDoors::ShowNoInternet(Alerts::ResponseCallback onCloseAction,
                                        const std::string& messageToShow) {
  NoInternetPopUp::Open(Self(), std::move(onCloseAction), messageToShow);
}

void LoaderSlidingDoors::ShowDownloadProgress(float progress) {
  download->Self().SetActive(true);
  download->SetValue(progress);
}

}  // namespace HiddenObject
