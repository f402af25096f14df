#pragma once

#include "hidden-object/level/scene/NightModeMask.h"

namespace HiddenObject {

// The flashlight's pool of light. It lies in the scene behind the things, and stays under the hole of the
// mask at any zoom.
class MoveFlashlight : public Engine::Widget {
 public:
  Engine::Ref<NightModeMask> mask;

 private:
  void OnLateFrame() override {
    Self().SetScale(mask->Self().ToScreen().xAxis.x / Self().ParentRect()->ToScreen().xAxis.x);
    Self().SetScreenPosition(mask->LightOnScreen());
  }
};

}  // namespace HiddenObject
