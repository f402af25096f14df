/*
 * From the level in scannerTutorial on, every slot is open; before that, a slot opens at its own
 * tutorial's level.
 */
#include "hidden-object/level/rules/BoosterSlots.h"

namespace HiddenObject {

bool BoosterSlots::IsUnlocked(int slot, int level, const Vantorel::RenovationGame::TimelineAPI& timeline) {
  return level >= timeline.scannerTutorial || (slot == 0 && level >= timeline.keysTutorial) ||
         (slot == 1 && level >= timeline.flashlightTutorial) ||
         (slot == kHintSlot && level >= timeline.hintTutorial);
}

}  // namespace HiddenObject
