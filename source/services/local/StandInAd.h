#pragma once

#include "engine/canvas/ProgressBar.h"
#include "engine/canvas/Text.h"
#include "services/Answer.h"
#include "services/ads/AdMediation.h"

namespace Services {

// A placeholder that is shown instead of a real advertisement. It closes after a countdown, or when the
// player closes it.
class StandInAd : public Engine::Widget {
 public:
  // Shows the placeholder for an advertisement. The answer is true if the player watched it to the end, and
  // false if the player closed it early.
  static FutureAnswer<bool> Show(AdFormat format, double seconds);

  Engine::Ref<Engine::ProgressBar> bar;
  Engine::Ref<Engine::Text> countdown;
  // Tells the player that closing the advertisement means losing the reward.
  Engine::Ref<Engine::Node> warning;
  FIELDS(bar, countdown, warning)

  void CloseEarly() { Close(false); }
  METHODS(CloseEarly)

 private:
  void OnFrame() override;
  void StartCountdown(bool isRewarded, double seconds);
  void Close(bool wasWatched);

  FutureAnswer<bool> answer_ = MakeUnfinishedAnswer<bool>();
};

}  // namespace Services
