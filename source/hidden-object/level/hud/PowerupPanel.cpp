#include "hidden-object/level/hud/PowerupPanel.h"

namespace HiddenObject {

void PowerupPanel::SetUpBoosters() {
  powerUpButtonA->setUp(*this, 0);
  powerUpButtonB->setUp(*this, 1);
  powerUpButtonC->setUp(*this, 2);
  hint->setUp(*this, BoosterSlots::kHintSlot);
}

void PowerupPanel::SwapSlots(int slot, int otherSlot) {
  powerUpsDic_.Swap(slot, otherSlot);
  for (const Engine::Ref<PowerUpButton>& button : {powerUpButtonA, powerUpButtonB, powerUpButtonC, hint}) {
    if (button->Slot() == slot || button->Slot() == otherSlot) button->update();
  }
}

}  // namespace HiddenObject
