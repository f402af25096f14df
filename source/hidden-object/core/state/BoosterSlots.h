#pragma once

#include <array>

#include "game-bridge/TimelineAPI.h"
#include "hidden-object/core/state/PowerUpSO.h"

namespace HiddenObject {

// The order of the boosters in a level. Buttons exist only for the first three slots and for the hint. In the
// booster picker, the player can swap another booster into one of the first three slots.
class BoosterSlots {
 public:
  static constexpr int kCount = 8, kHintSlot = 6, kNumSlotsWithoutButton = 3;

  // Like Swap, this throws std::out_of_range if the slot doesn't exist.
  PowerUpSO operator[](int slot) const { return {types_.at(static_cast<size_t>(slot))}; }
  int SlotOf(PowerUpType type) const;
  std::array<PowerUpType, kNumSlotsWithoutButton> BoostersWithoutButtonInLevel() const {
    return {types_[3], types_[4], types_[5]};
  }
  void Swap(int slot, int otherSlot) {
    std::swap(types_.at(static_cast<size_t>(slot)), types_.at(static_cast<size_t>(otherSlot)));
  }

  // Returns whether the button of a slot can be used at this level. At the beginning of the game, each button
  // has a certain booster. The level with the tutorial for this booster unlocks the button. The tutorial for
  // the scanner unlocks all buttons.
  static bool IsUnlocked(int slot, int playerLevel,
                         const Vantorel::RenovationGame::TimelineAPI& tutorialTimeline);

 private:
  using enum PowerUpType;
  std::array<PowerUpType, kCount> types_{KEYS, FLASHLIGHT, SCANNER, PINBALL, TIME, XRAY, HINT, MAXBONUS};
};

}  // namespace HiddenObject
