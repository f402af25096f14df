#pragma once

#include "engine/canvas/Widget.h"
#include "engine/motion/Motion.h"

namespace HiddenObject {

// Tells a learner what to do with a hint. Activating its node shows it.
class HintReminder : public Engine::Widget {
 public:
  void ForceFadeOut();

 private:
  void OnEnable() override;

  Engine::Motion fade_, timedFadeOut_;
  bool fadedOut_ = false;
};

}  // namespace HiddenObject
