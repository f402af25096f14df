/*
 * Finds a booster's slot and decides from the player's level which slots are unlocked.
 */
#include "hidden-object/core/state/BoosterSlots.h"

#include <algorithm>

namespace HiddenObject {

int BoosterSlots::SlotOf(PowerUpType boosterType) const {
  // A type without a slot gives kCount, for which operator[] throws.
  return static_cast<int>(std::ranges::find(types_, boosterType) - types_.begin());
}

bool BoosterSlots::IsUnlocked(int slot, int playerLevel,
                              const Vantorel::RenovationGame::TimelineAPI& tutorialTimeline) {
  // Slot 2 has no condition of its own, so it stays locked until scannerTutorial.
  return playerLevel >= tutorialTimeline.scannerTutorial ||
         (slot == 0 && playerLevel >= tutorialTimeline.keysTutorial) ||
         (slot == 1 && playerLevel >= tutorialTimeline.flashlightTutorial) ||
         (slot == kHintSlot && playerLevel >= tutorialTimeline.hintTutorial);
}

}  // namespace HiddenObject
