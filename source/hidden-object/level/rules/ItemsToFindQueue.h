#pragma once

#include <optional>
#include <vector>

#include "hidden-object/core/state/PlayMode.h"

namespace HiddenObject {

struct ItemsToFindQueueEntry {
  int item = 0;
  PlayMode displayMode = PlayMode::NORMAL;
  bool transitioning = false;
};

// Keeps track of which item is in which slot of the tray, the bar with the items to find. Items are numbered
// in the order in which they enter the tray. An item first waits and is then shown in a slot. When the player
// finds it, it flies from the picture to its slot. After it has arrived, the slot is free for the next item.
class ItemsToFindQueue {
 public:
  using Entry = ItemsToFindQueueEntry;
  using SlotIndices = std::vector<int>;

  ItemsToFindQueue() = default;
  ItemsToFindQueue(int total, int slots) : entries_(std::max(slots, 0)), total_(std::max(total, 0)) {}

  // Puts the next items into the free slots, and returns the indices of these slots. In the mode MIXED, items
  // alternate between picture, name and silhouette.
  SlotIndices FillFreeSlots(PlayMode currentPlayMode);
  // Marks the item in this slot as found. Returns false if the slot is empty or the item was found before.
  bool TryMarkFound(int slot);
  void FreeSlotOfFoundItem(int slot);

  const std::optional<Entry>& EntryAt(int slot) const { return entries_[slot]; }
  // The slots whose items the player hasn't found yet, lowest index first.
  SlotIndices SlotsWithUnfoundItems() const;
  int NumberOfSlots() const { return static_cast<int>(entries_.size()); }
  int TotalItemCount() const { return total_; }
  int FoundItemCount() const { return found_; }
  int NumberOfItemsNotArrivedInSlots() const { return total_ - arrived_; }
  bool HasWaitingItems() const { return nextSceneItemIndex_ < total_; }

 private:
  std::vector<std::optional<Entry>> entries_;
  int total_ = 0, nextSceneItemIndex_ = 0, found_ = 0, arrived_ = 0;
};

// Returns whether the player has to find other items than in the first play of the level. This is the case in
// the second play, if the picture contains enough items. `earlierPlays` counts the attempts in which the
// player has found all items.
inline bool ShouldUseDifferentItemsThanFirstPlay(int earlierPlays, int itemsInPicture, int itemsToFind) {
  return earlierPlays == 1 && itemsInPicture - 2 > 2 * itemsToFind;
}

}  // namespace HiddenObject
