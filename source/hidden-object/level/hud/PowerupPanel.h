#pragma once

#include "hidden-object/core/state/BoosterSlots.h"
#include "hidden-object/level/hud/PowerUpButton.h"

namespace HiddenObject {

// Contains the booster buttons of a level, and stores which booster is in which slot. When the level ends,
// exchanged boosters return to their old slots.
class PowerupPanel : public Engine::Widget {
 public:
  Engine::Ref<PowerUpButton> powerUpButtonA, powerUpButtonB, powerUpButtonC, hint;
  Engine::Ref<Boosters> boosters;
  FIELDS(powerUpButtonA, powerUpButtonB, powerUpButtonC, hint, boosters)

  const BoosterSlots& powerUpsDic() const { return slots_; }
  void SetUpBoosters();
  void InitialiseEnabledStatus();
  // Exchanges the boosters of two slots, and updates their buttons.
  void SwapSlots(int slot, int otherSlot);

 private:
  void OnStart() override;
  std::array<PowerUpButton*, 4> Buttons() const;

  BoosterSlots slots_;
};

}  // namespace HiddenObject
