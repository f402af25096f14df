#pragma once

#include "engine/scene/Shared.h"
#include "hidden-object/level/hud/PowerUpButton.h"
#include "hidden-object/level/rules/BoosterSlots.h"

namespace HiddenObject {

// Knows which booster is in which slot for as long as the level lasts, and binds the buttons to theirs.
class PowerupPanel : public Engine::Widget, public Engine::Single<PowerupPanel> {
 public:
  Engine::Ref<PowerUpButton> powerUpButtonA, powerUpButtonB, powerUpButtonC, hint;
  FIELDS(powerUpButtonA, powerUpButtonB, powerUpButtonC, hint)

  const BoosterSlots& powerUpsDic() const { return powerUpsDic_; }
  void SetUpBoosters();
  // Exchanges the boosters of two slots, and the buttons show it.
  void SwapSlots(int slot, int otherSlot);

 private:
  void OnStart() override { SetUpBoosters(); }

  BoosterSlots powerUpsDic_;
};

}  // namespace HiddenObject
