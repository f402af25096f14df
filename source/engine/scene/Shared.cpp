/*
 * Owns the world's shared objects and finds the current one of a type by its slot.
 */
#include "engine/scene/Shared.h"

#include "engine/scene/World.h"

namespace Engine {

SharedObjects& SharedObjects::Current() {
  return *World::Current().shared;
}

void SharedObjects::Clear() {
  // The slot is emptied before the object dies at the end of the pass, and objects created by
  // destructors are cleared too.
  while (!objects_.empty()) {
    const auto object = std::move(objects_.back());
    objects_.pop_back();
    std::ranges::replace(slots_, object.get(), nullptr);
  }
}

void SharedObjects::Set(size_t slot, std::shared_ptr<void> object) {
  if (slot >= slots_.size()) slots_.resize(slot + 1);
  slots_[slot] = object.get();
  objects_.push_back(std::move(object));
}

}  // namespace Engine
