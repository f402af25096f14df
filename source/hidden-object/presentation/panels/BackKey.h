#pragma once

#include "engine/input/Input.h"
#include "engine/scene/World.h"

namespace HiddenObject {

// Lets the device's back key do what a panel's close button does.
class BackKey : public Engine::Component {
 public:
  Engine::Event<> onPressed;
  FIELDS(onPressed)

 private:
  void OnFrame() override {
    if (Self().GetWorld().Get<Engine::Input>().WentDown(Engine::Key::Back)) onPressed.Raise();
  }
};

}  // namespace HiddenObject
