#pragma once

#include "engine/canvas/Widget.h"
#include "engine/motion/Motion.h"

namespace HiddenObject {

// A text that tells the player in the hint's tutorial to tap the item in the circle. It appears when its node
// is activated.
class HintReminder : public Engine::Widget {
 public:
  void ForceFadeOut();

 private:
  void OnEnable() override;

  Engine::Motion fade_, timedFadeOut_;
  bool fadedOut_ = false;
};

}  // namespace HiddenObject
