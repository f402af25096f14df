#pragma once

#include "hidden-object/core/state/BoosterSlots.h"
#include "hidden-object/level/hud/PowerUpButton.h"

namespace HiddenObject {

// Knows which booster is in which slot for as long as the level lasts, and binds the buttons to theirs.
class PowerupPanel : public Engine::Widget {
 public:
  Engine::Ref<PowerUpButton> powerUpButtonA, powerUpButtonB, powerUpButtonC, hint;
  Engine::Ref<Boosters> boosters;
  FIELDS(powerUpButtonA, powerUpButtonB, powerUpButtonC, hint, boosters)

  const BoosterSlots& powerUpsDic() const { return powerUpsDic_; }
  void SetUpBoosters();
  void InitialiseEnabledStatus();
  // Exchanges the boosters of two slots, and the buttons show it.
  void SwapSlots(int slot, int otherSlot);

 private:
  void OnStart() override;
  std::array<PowerUpButton*, 4> Buttons() const;

  BoosterSlots powerUpsDic_;
};

}  // namespace HiddenObject
