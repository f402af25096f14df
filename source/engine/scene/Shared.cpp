#include "engine/scene/Shared.h"

#include "engine/scene/World.h"

namespace Engine {

SharedThings& SharedThings::Current() {
  return *World::Current().shared;
}

void SharedThings::Clear() {
  while (!things_.empty()) {
    const auto thing = std::move(things_.back());
    things_.pop_back();
    std::ranges::replace(slots_, thing.get(), nullptr);
  }
}

void SharedThings::Put(size_t slot, std::shared_ptr<void> thing) {
  if (slot >= slots_.size()) slots_.resize(slot + 1);
  slots_[slot] = thing.get();
  things_.push_back(std::move(thing));
}

}  // namespace Engine
