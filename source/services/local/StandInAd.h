#pragma once

#include "engine/canvas/ProgressBar.h"
#include "engine/canvas/Text.h"
#include "services/Answer.h"
#include "services/ads/AdMediation.h"

namespace Services {

// The picture that is shown in the place of an advertisement. It counts down and goes, or is closed before.
class StandInAd : public Engine::Widget {
 public:
  // True when it was watched to its end; the back key closes it early.
  static Answer<bool> Show(AdFormat format, double seconds);

  Engine::Ref<Engine::ProgressBar> bar;
  Engine::Ref<Engine::Text> countdown;
  Engine::Ref<Engine::Node> warning;  // that closing forgoes the reward
  FIELDS(bar, countdown, warning)

  void CloseEarly() { Close(false); }
  METHODS(CloseEarly)

 private:
  void OnFrame() override;
  void CountDown(bool rewarded, double seconds);
  void Close(bool watched);

  Answer<bool> watched_ = Unanswered<bool>();
};

}  // namespace Services
