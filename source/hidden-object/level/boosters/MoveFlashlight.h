#pragma once

#include "hidden-object/level/scene/NightModeMask.h"

namespace HiddenObject {

// The bright circle of the flashlight booster. It is drawn behind the items of the picture, and stays under
// the hole in the dark mask at any zoom.
class MoveFlashlight : public Engine::Widget {
 public:
  Engine::Ref<NightModeMask> mask;

 private:
  void OnLateFrame() override;
};

}  // namespace HiddenObject
