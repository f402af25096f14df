#pragma once

#include <chrono>

#include "engine/canvas/Text.h"
#include "hidden-object/presentation/kit/Action.h"

namespace HiddenObject {

// Displays the time until an offer is available again. The widget is visible only during the countdown.
class AvailabilityTimer : public Engine::Widget {
 public:
  Engine::Ref<Engine::Text> timerTxt;
  FIELDS(timerTxt)

  void Show(std::chrono::seconds remainingTimeSpan, Action onTimerRunDown);
  void Hide();

 private:
  void Tick();

  std::chrono::seconds remaining_{};
  Action onTimerRunDown_;
  Engine::Motion ticking_;
};

}  // namespace HiddenObject
