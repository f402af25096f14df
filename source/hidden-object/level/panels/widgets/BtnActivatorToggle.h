#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/effects/Shine.h"
#include "engine/motion/Motion.h"

namespace HiddenObject {

// Makes the button for an advertisement shine and pulse while it is enabled, and grey while it is disabled.
class BtnActivatorToggle : public Engine::Widget {
 public:
  Engine::Ref<Engine::Button> btn;
  Engine::Ref<Engine::Shine> uiShiny;
  Engine::Color inActiveColor{0.7f, 0.7f, 0.7f, 0.7f};
  FIELDS(btn, uiShiny, inActiveColor)

  void Activate() { SetButtonEnabledAndShining(true); }
  void Deactivate() { SetButtonEnabledAndShining(false); }

 private:
  void SetButtonEnabledAndShining(bool isEnabled);

  Engine::Motion scalePulse_;
};

}  // namespace HiddenObject
