/*
 * Moves each item through its slot in three steps: filling the slot, marking the item as found,
 * and freeing the slot. The flag `transitioning` separates the last two, so an item is counted
 * once in found_ and once in arrived_.
 */
#include "hidden-object/level/rules/ItemsToFindQueue.h"

namespace HiddenObject {
namespace {

constexpr std::array mixModesList{PlayMode::NORMAL, PlayMode::TEXT, PlayMode::SHADOW};

}  // namespace

ItemsToFindQueue::SlotIndices ItemsToFindQueue::FillFreeSlots(PlayMode currentPlayMode) {
  SlotIndices filledSlots;
  for (int slot = 0; slot < NumberOfSlots() && HasWaitingItems(); ++slot) {
    if (entries_[slot]) continue;
    const int item = nextSceneItemIndex_++;
    // The item's number decides, not the slot: item 4 gets 4 % 3 = 1, which is TEXT.
    entries_[slot] = Entry{item, currentPlayMode == PlayMode::MIXED ? mixModesList[item % mixModesList.size()]
                                                                    : currentPlayMode};
    filledSlots.push_back(slot);
  }
  return filledSlots;
}

bool ItemsToFindQueue::TryMarkFound(int slot) {
  auto& entry = entries_[slot];
  if (!entry || entry->transitioning) return false;
  entry->transitioning = true;
  ++found_;
  return true;
}

void ItemsToFindQueue::FreeSlotOfFoundItem(int slot) {
  auto& entry = entries_[slot];
  // A slot whose item is still unfound must not be emptied, or the item could never be found.
  if (!entry || !entry->transitioning) return;
  entry.reset();
  ++arrived_;
}

ItemsToFindQueue::SlotIndices ItemsToFindQueue::SlotsWithUnfoundItems() const {
  SlotIndices slots;
  for (int slot = 0; slot < NumberOfSlots(); ++slot) {
    if (entries_[slot] && !entries_[slot]->transitioning) slots.push_back(slot);
  }
  return slots;
}

}  // namespace HiddenObject
