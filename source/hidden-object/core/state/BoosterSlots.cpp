#include "hidden-object/core/state/BoosterSlots.h"

#include <algorithm>

namespace HiddenObject {

int BoosterSlots::SlotOf(PowerUpType type) const {
  return static_cast<int>(std::ranges::find(types_, type) - types_.begin());
}

bool BoosterSlots::IsUnlocked(int slot, int playerLevel,
                              const Vantorel::RenovationGame::TimelineAPI& timeline) {
  return playerLevel >= timeline.scannerTutorial || (slot == 0 && playerLevel >= timeline.keysTutorial) ||
         (slot == 1 && playerLevel >= timeline.flashlightTutorial) ||
         (slot == kHintSlot && playerLevel >= timeline.hintTutorial);
}

}  // namespace HiddenObject
