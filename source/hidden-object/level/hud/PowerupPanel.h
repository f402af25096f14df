#pragma once

#include "engine/canvas/Widget.h"
#include "engine/scene/Shared.h"

namespace HiddenObject {

// Knows which booster is in which slot, and binds the booster buttons below it to theirs.
class PowerupPanel : public Engine::Widget, public Engine::Single<PowerupPanel> {
 public:
  // Reads the player's boosters anew.
  void SetUpBoosters();
  // Exchanges the boosters of two slots.
  void SwapSlots(int slot, int otherSlot);
};

}  // namespace HiddenObject
