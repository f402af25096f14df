#include "hidden-object/economy/rewards/TimedOverlay.h"

#include "engine/canvas/CanvasMotions.h"

namespace HiddenObject {

using namespace Engine;

namespace {

constexpr double kFadeInSeconds = 0.4, kFadeOutSeconds = 0.8;

}  // namespace

void TimedOverlay::Open(const Request& request) {
  onClosed = [closed = request.onClosed] { closed(false); };
}

void TimedOverlay::OnCreate() {
  Self().SetOpacity(0);
  Zelbrook::Vtui::Turns::Current().Take(*this, AskerOf());
}

void TimedOverlay::OnStart() {
  Prepare();
  StartRoutine(Run());
}

Routine TimedOverlay::Run() {
  co_await FadeTo(Self(), 1, kFadeInSeconds);
  if (audio) audio->playReward(sound_);
  co_await Stay();
  co_await Leave();
  const Action report = onClosed;
  Self().Destroy();
  CallIfSet(report);
}

Routine TimedOverlay::Stay() {
  co_await Seconds{seconds_};
}

Routine TimedOverlay::Leave() {
  co_await FadeTo(Self(), 0, kFadeOutSeconds);
}

}  // namespace HiddenObject
