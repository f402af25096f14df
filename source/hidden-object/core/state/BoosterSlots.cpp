#include "hidden-object/core/state/BoosterSlots.h"

#include <algorithm>

namespace HiddenObject {

int BoosterSlots::SlotOf(PowerUpType type) const {
  return static_cast<int>(std::ranges::find(types_, type) - types_.begin());
}

bool BoosterSlots::IsUnlocked(int slot, int level, const Vantorel::RenovationGame::TimelineAPI& timeline) {
  return level >= timeline.scannerTutorial || (slot == 0 && level >= timeline.keysTutorial) ||
         (slot == 1 && level >= timeline.flashlightTutorial) ||
         (slot == kHintSlot && level >= timeline.hintTutorial);
}

}  // namespace HiddenObject
