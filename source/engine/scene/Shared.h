#pragma once

#include <memory>
#include <vector>

#include "engine/base/Object.h"

namespace Engine {

// Shared objects: one object of each type, which exists as long as the world, even if the scene changes. Each
// test has a new world, so tests don't influence each other.
//
//   Shared<GameSO>().gameScore += points;     // created when it is first needed
//   CreateSharedObject<Stores, RealStores>(catalogue);   // what Shared<Stores>() returns from now on
//   if (auto* ads = SharedObjectIfCreated<Ads>()) ...    // null if there is none yet
template <class T>
T& Shared();
template <class T, class Kind = T, class... Arguments>
Kind& CreateSharedObject(Arguments&&... constructorArguments);
template <class T>
T* SharedObjectIfCreated();

// Base class for a component that exists only once at a time: class Loader : public Widget, public
// Single<Loader>
template <class T>
class Single {
 public:
  // Returns the newest component of this class, or null if that has been destroyed.
  static T* Instance() {
    T* instance = static_cast<T*>(last_);
    return instance && instance->IsAlive() ? instance : nullptr;
  }

 protected:
  Single() { last_ = this; }
  ~Single() {
    if (last_ == this) last_ = nullptr;
  }

 private:
  static inline Single* last_ = nullptr;
};

// Contains the shared objects of the world. They are destroyed after the last scene, beginning with the
// newest.
class SharedObjects {
 public:
  static SharedObjects& Current();

  template <class T>
  static size_t SlotIndexOfType() {
    static const size_t slot = slotCount_++;
    return slot;
  }
  void* Get(size_t slot) const { return slot < slots_.size() ? slots_[slot] : nullptr; }
  void Set(size_t slot, std::shared_ptr<void> object);
  void Clear();

 private:
  static inline size_t slotCount_ = 0;

  std::vector<void*> slots_;
  // The objects that were passed to Set. Replaced objects are kept, too, because other code may still refer
  // to them.
  std::vector<std::shared_ptr<void>> objects_;
};

// Implementation

template <class T>
T* SharedObjectIfCreated() {
  return static_cast<T*>(SharedObjects::Current().Get(SharedObjects::SlotIndexOfType<T>()));
}

template <class T, class Kind, class... Arguments>
Kind& CreateSharedObject(Arguments&&... constructorArguments) {
  const auto object = std::make_shared<Kind>(std::forward<Arguments>(constructorArguments)...);
  SharedObjects::Current().Set(SharedObjects::SlotIndexOfType<T>(), std::shared_ptr<T>(object));
  return *object;
}

template <class T>
T& Shared() {
  if (T* object = SharedObjectIfCreated<T>()) return *object;
  if constexpr (std::is_default_constructible_v<T>) {
    return CreateSharedObject<T>();
  } else {
    throw std::logic_error("A shared object was needed that has not been provided");
  }
}

}  // namespace Engine
