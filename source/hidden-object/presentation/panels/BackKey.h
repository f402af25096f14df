#pragma once

#include "engine/base/Event.h"
#include "engine/canvas/Button.h"

namespace HiddenObject {

// Handles the device's back key for a panel, usually like the panel's close button. It works only while the
// panel is in front of all other windows. The PlayerActivityStack knows the order of the open windows, so a
// component on the same node must register the panel there. ModalPanel does this.
class BackKey : public Engine::Component {
 public:
  Engine::Event<> onPressed;
  Engine::Ref<Engine::Button> button;  // the back key also clicks this button, if it is active and enabled
  // Seconds after the start of the panel during which the back key is ignored. A press in this time was still
  // meant for the previous screen.
  double deafSeconds = 0;
  FIELDS(onPressed, button, deafSeconds)

 private:
  void OnStart() override;
  void OnFrame() override;

  double ignoredUntil_ = 0;
};

}  // namespace HiddenObject
