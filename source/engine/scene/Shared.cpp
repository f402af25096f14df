#include "engine/scene/Shared.h"

#include "engine/scene/World.h"

namespace Engine {

SingletonRegistry& SingletonRegistry::Current() {
  return *World::Current().shared;
}

void SingletonRegistry::Clear() {
  while (!objects_.empty()) {
    const auto object = std::move(objects_.back());
    objects_.pop_back();
    std::ranges::replace(slots_, object.get(), nullptr);
  }
}

void SingletonRegistry::Set(size_t slot, std::shared_ptr<void> object) {
  if (slot >= slots_.size()) slots_.resize(slot + 1);
  slots_[slot] = object.get();
  objects_.push_back(std::move(object));
}

}  // namespace Engine
