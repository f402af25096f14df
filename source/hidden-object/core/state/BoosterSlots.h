#pragma once

#include <array>

#include "game-bridge/TimelineAPI.h"
#include "hidden-object/core/state/PowerUpSO.h"

namespace HiddenObject {

// Assigns one slot to each booster. In a level, slots 0 to 2 and the hint's slot have buttons. Slots 3 to 5
// have no buttons, but the player can swap their boosters with those in slots 0 to 2. The last slot contains
// MAXBONUS, which the player switches on before the level begins.
class BoosterSlots {
 public:
  static constexpr int kCount = 8, kHintSlot = 6, kNumSlotsWithoutButton = 3;

  // Like Swap, this throws std::out_of_range if the slot doesn't exist.
  PowerUpSO operator[](int slot) const { return {types_.at(static_cast<size_t>(slot))}; }
  int SlotOf(PowerUpType boosterType) const;
  std::array<PowerUpType, kNumSlotsWithoutButton> BoostersInSlotsWithoutButton() const {
    return {types_[3], types_[4], types_[5]};
  }
  void Swap(int slot, int otherSlot) {
    std::swap(types_.at(static_cast<size_t>(slot)), types_.at(static_cast<size_t>(otherSlot)));
  }

  // Returns whether the player has unlocked the booster button with this index. The tutorials for the keys,
  // the flashlight and the hint unlock one button each. The tutorial for the scanner unlocks all buttons.
  // `tutorialTimeline` contains the numbers of the levels in which these tutorials are shown.
  static bool IsUnlocked(int slot, int playerLevel,
                         const Vantorel::RenovationGame::TimelineAPI& tutorialTimeline);

 private:
  using enum PowerUpType;
  std::array<PowerUpType, kCount> types_{KEYS, FLASHLIGHT, SCANNER, PINBALL, TIME, XRAY, HINT, MAXBONUS};
};

}  // namespace HiddenObject
