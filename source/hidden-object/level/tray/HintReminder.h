#pragma once

#include "engine/canvas/Widget.h"
#include "engine/motion/Motion.h"

namespace HiddenObject {

// A text in the tutorial about hints. It reminds the player to tap the item that the hint has marked with a
// circle. The text appears when its node is activated.
class HintReminder : public Engine::Widget {
 public:
  void ForceFadeOut();

 private:
  void OnEnable() override;

  Engine::Motion fade_, timedFadeOut_;
  bool fadedOut_ = false;
};

}  // namespace HiddenObject
