/*
 * Runs the life of an overlay as one routine: fade in, sound, contents, ending, destruction,
 * report. Derived classes change single steps by overriding PrepareContents, PresentContents or
 * PlayEnding.
 */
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
  Zelbrook::Vtui::PlayerActivityStack::Current().Begin(*this, PlayerActivityWhileOpen());
}

void TimedOverlay::OnStart() {
  PrepareContents();
  StartRoutine(Play());
}

Routine TimedOverlay::Play() {
  co_await FadeTo(Self(), 1, kFadeInSeconds);
  if (audio) audio->playReward(sound_);
  co_await PresentContents();
  co_await PlayEnding();
  // Copied to a local variable first, because the report runs after Destroy and must not depend on
  // the overlay's fields.
  const Action report = onClosed;
  Self().Destroy();
  CallIfSet(report);
}

Routine TimedOverlay::PresentContents() {
  co_await Seconds{seconds_};
}

Routine TimedOverlay::PlayEnding() {
  co_await FadeTo(Self(), 0, kFadeOutSeconds);
}

}  // namespace HiddenObject
