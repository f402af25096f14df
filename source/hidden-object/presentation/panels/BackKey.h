#pragma once

#include "engine/base/Event.h"
#include "engine/canvas/Button.h"

namespace HiddenObject {

// Lets the device's back key do what a panel's close button does, while another component on its node has the
// player.
class BackKey : public Engine::Component {
 public:
  Engine::Event<> onPressed;
  Engine::Ref<Engine::Button> button;  // pressed too, when a finger could
  double deafSeconds = 0;              // an earlier press was meant for what was there before
  FIELDS(onPressed, button, deafSeconds)

 private:
  void OnStart() override;
  void OnFrame() override;

  double hearsFrom_ = 0;
};

}  // namespace HiddenObject
