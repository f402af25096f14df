/*
 * Moves numbered items through a fixed set of slots. FillFreeSlots shows the next items,
 * TryMarkFound sets them in transition, and MarkArrived empties the slot, which stays empty until
 * FillFreeSlots runs again.
 */
#include "hidden-object/level/rules/TrayQueue.h"

namespace HiddenObject {
namespace {

constexpr std::array mixModesList{PlayMode::NORMAL, PlayMode::TEXT, PlayMode::SHADOW};

}  // namespace

TrayQueue::SlotIndices TrayQueue::FillFreeSlots(PlayMode mode) {
  SlotIndices filledSlots;
  for (int slot = 0; slot < NumberOfSlots() && HasWaitingItems(); ++slot) {
    if (entries_[slot]) continue;
    const int item = nextSceneItemIndex_++;
    // The form follows from the item's number, not its slot: item 4 gives 4 % 3 = 1, TEXT.
    entries_[slot] = Entry{item, mode == PlayMode::MIXED ? mixModesList[item % mixModesList.size()] : mode};
    filledSlots.push_back(slot);
  }
  return filledSlots;
}

bool TrayQueue::TryMarkFound(int slot) {
  auto& entry = entries_[slot];
  // A second tap on an item in transition fails here, so found_ counts each item once.
  if (!entry || entry->transitioning) return false;
  entry->transitioning = true;
  ++found_;
  return true;
}

void TrayQueue::MarkArrived(int slot) {
  auto& entry = entries_[slot];
  if (!entry || !entry->transitioning) return;
  entry.reset();
  ++arrived_;
}

TrayQueue::SlotIndices TrayQueue::SlotsWithUnfoundItems() const {
  SlotIndices slots;
  for (int slot = 0; slot < NumberOfSlots(); ++slot) {
    if (entries_[slot] && !entries_[slot]->transitioning) slots.push_back(slot);
  }
  return slots;
}

}  // namespace HiddenObject
