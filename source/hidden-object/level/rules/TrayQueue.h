#pragma once

#include <optional>
#include <vector>

#include "hidden-object/core/state/PlayMode.h"

namespace HiddenObject {

// Which item is in which slot of the tray. Items are numbered in the order in which they enter it; each
// waits, is shown, is found and on its way into its slot, and is received.
class TrayQueue {
 public:
  struct Entry {
    int item = 0;
    PlayMode form = PlayMode::NORMAL;
    bool transitioning = false;
  };

  TrayQueue() = default;
  TrayQueue(int total, int slots) : entries_(std::max(slots, 0)), total_(std::max(total, 0)) {}

  // Gives the next items to the free slots, and returns those slots. MIXED shows them in three forms in turn.
  std::vector<int> Fill(PlayMode mode);
  // False unless that slot shows an item that has not been found yet.
  bool Find(int slot);
  void Receive(int slot);

  const std::optional<Entry>& At(int slot) const { return entries_[slot]; }
  // The slots whose items can be found now, lowest first.
  std::vector<int> OpenSlots() const;
  int Slots() const { return static_cast<int>(entries_.size()); }
  int Total() const { return total_; }
  int Found() const { return found_; }
  int NotReceived() const { return total_ - received_; }
  bool HasWaiting() const { return nextSceneItemIndex_ < total_; }

 private:
  std::vector<std::optional<Entry>> entries_;
  int total_ = 0, nextSceneItemIndex_ = 0, found_ = 0, received_ = 0;
};

// Whether a level's second play has items enough to do without those of the first.
inline bool AvoidsEarlierItems(int numOfPlays, int itemsInScene, int itemsToFind) {
  return numOfPlays == 1 && itemsInScene - 2 > 2 * itemsToFind;
}

}  // namespace HiddenObject
