#pragma once

#include <array>

#include "game-bridge/TimelineAPI.h"
#include "hidden-object/core/state/PowerUpSO.h"

namespace HiddenObject {

// Which booster lies where during a level. The first three slots and the hint's have a button; the picker
// swaps the others in.
class BoosterSlots {
 public:
  static constexpr int kCount = 8, kHintSlot = 6;

  // Throws std::out_of_range for a slot that there isn't, as does Swap.
  PowerUpSO operator[](int slot) const { return {types_.at(static_cast<size_t>(slot))}; }
  int SlotOf(PowerUpType type) const;
  std::array<PowerUpType, 3> Reserve() const { return {types_[3], types_[4], types_[5]}; }
  void Swap(int slot, int otherSlot) {
    std::swap(types_.at(static_cast<size_t>(slot)), types_.at(static_cast<size_t>(otherSlot)));
  }

  // A button opens with the lesson on the booster that it starts with, and all of them with the scanner's.
  static bool IsUnlocked(int slot, int level, const Vantorel::RenovationGame::TimelineAPI& timeline);

 private:
  using enum PowerUpType;
  std::array<PowerUpType, kCount> types_{KEYS, FLASHLIGHT, SCANNER, PINBALL, TIME, XRAY, HINT, MAXBONUS};
};

}  // namespace HiddenObject
