#include "hidden-object/level/rules/TrayQueue.h"

namespace HiddenObject {
namespace {

constexpr std::array mixModesList{PlayMode::NORMAL, PlayMode::TEXT, PlayMode::SHADOW};

}  // namespace

std::vector<int> TrayQueue::Fill(PlayMode mode) {
  std::vector<int> filled;
  for (int slot = 0; slot < Slots() && HasWaiting(); ++slot) {
    if (entries_[slot]) continue;
    const int item = nextSceneItemIndex_++;
    entries_[slot] = Entry{item, mode == PlayMode::MIXED ? mixModesList[item % mixModesList.size()] : mode};
    filled.push_back(slot);
  }
  return filled;
}

bool TrayQueue::Find(int slot) {
  auto& entry = entries_[slot];
  if (!entry || entry->transitioning) return false;
  entry->transitioning = true;
  ++found_;
  return true;
}

void TrayQueue::Receive(int slot) {
  auto& entry = entries_[slot];
  if (!entry || !entry->transitioning) return;
  entry.reset();
  ++received_;
}

std::vector<int> TrayQueue::OpenSlots() const {
  std::vector<int> open;
  for (int slot = 0; slot < Slots(); ++slot) {
    if (entries_[slot] && !entries_[slot]->transitioning) open.push_back(slot);
  }
  return open;
}

}  // namespace HiddenObject
