/*
 * Connects four buttons to the slots and keeps them in step. OnStart() sets up the buttons and
 * then subscribes to their events, so that a picked booster leads to SwapSlots() and a stopped
 * booster ends the ring of its button.
 */
#include "hidden-object/level/hud/PowerupPanel.h"

#include "hidden-object/level/boosters/Boosters.h"

namespace HiddenObject {

std::array<PowerUpButton*, 4> PowerupPanel::Buttons() const {
  return {powerUpButtonA.Get(), powerUpButtonB.Get(), powerUpButtonC.Get(), hint.Get()};
}

void PowerupPanel::OnStart() {
  SetUpBoosters();
  for (PowerUpButton* button : Buttons()) {
    button->onSwapPicked.Subscribe(*this, [this, button](int picked) { SwapSlots(button->Slot(), picked); });
    boosters->Stopped.Subscribe(*button, &PowerUpButton::StopDurationAnimation);
  }
}

void PowerupPanel::SetUpBoosters() {
  powerUpButtonA->setUp(*boosters, slots_, 0);
  powerUpButtonB->setUp(*boosters, slots_, 1);
  powerUpButtonC->setUp(*boosters, slots_, 2);
  hint->setUp(*boosters, slots_, BoosterSlots::kHintSlot);
}

void PowerupPanel::InitialiseEnabledStatus() {
  for (PowerUpButton* button : Buttons()) button->InitialiseEnabledStatus();
}

void PowerupPanel::SwapSlots(int slot, int otherSlot) {
  slots_.Swap(slot, otherSlot);
  for (PowerUpButton* button : Buttons()) {
    // Buttons hold copies of their boosters, so both sides of a swap need an update. The picker
    // offers slots without a button, and then only one button matches.
    if (button->Slot() == slot || button->Slot() == otherSlot) button->update();
  }
}

}  // namespace HiddenObject
