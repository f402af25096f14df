#pragma once

#include "engine/base/Event.h"
#include "engine/scene/Component.h"

namespace HiddenObject {

// Lets the device's back key do what a panel's close button does, while another component on its node has the
// player.
class BackKey : public Engine::Component {
 public:
  Engine::Event<> onPressed;
  FIELDS(onPressed)

 private:
  void OnFrame() override;
};

}  // namespace HiddenObject
