/*
 * Counts down in steps of one second and reports the end once.
 */
#include "hidden-object/economy/stores/AvailabilityTimer.h"

namespace HiddenObject {

void AvailabilityTimer::Show(std::chrono::seconds remainingTimeSpan, Action onTimerRunDown) {
  // Stops a countdown that is still running, so two of them never tick at once.
  Hide();
  remaining_ = remainingTimeSpan;
  onTimerRunDown_ = std::move(onTimerRunDown);
  Self().SetActive(true);
  ticking_ = Every(1, [this] { Tick(); });
  Tick();
}

void AvailabilityTimer::Hide() {
  ticking_.Kill();
  Self().SetActive(false);
}

void AvailabilityTimer::Tick() {
  const auto seconds = remaining_.count();
  // Hours are not wrapped into days: 3725 seconds give 01:02:05, and 90000 give 25:00:00.
  timerTxt->SetText(fmt::format("{:02}:{:02}:{:02}", seconds / 3600, seconds / 60 % 60, seconds % 60));
  if ((--remaining_).count() > 0) return;
  // Hides before the callback, so a callback that calls Show again keeps its new countdown.
  Hide();
  CallIfSet(onTimerRunDown_);
}

}  // namespace HiddenObject
