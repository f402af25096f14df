#pragma once

#include <memory>
#include <vector>

#include "engine/base/Object.h"

namespace Engine {

// What exists once for as long as the world does, whatever scenes come and go. A new world starts without any
// of it, so that no test inherits from the one before.
//
//   Shared<GameSO>().gameScore += points;     // made when first asked for
//   Provide<Stores, RealStores>(catalogue);   // what Shared<Stores>() is from now on
//   if (auto* ads = Provided<Ads>()) ...      // none unless it was made or provided
template <class T>
T& Shared();
template <class T, class Kind = T, class... Arguments>
Kind& Provide(Arguments&&... arguments);
template <class T>
T* Provided();

// For a component of which there is one at a time: class Loader : public Widget, public Single<Loader>
template <class T>
class Single {
 public:
  // The one made last; none when that has been destroyed.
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

// The world's keeper of shared things. They end after the last scene, the youngest first.
class SharedThings {
 public:
  static SharedThings& Current();

  template <class T>
  static size_t SlotOf() {
    static const size_t slot = slotCount_++;
    return slot;
  }
  void* At(size_t slot) const { return slot < slots_.size() ? slots_[slot] : nullptr; }
  void Put(size_t slot, std::shared_ptr<void> thing);
  void Clear();

 private:
  static inline size_t slotCount_ = 0;

  std::vector<void*> slots_;
  std::vector<std::shared_ptr<void>>
      things_;  // also those that were replaced: somebody may still refer to one
};

// Implementation

template <class T>
T* Provided() {
  return static_cast<T*>(SharedThings::Current().At(SharedThings::SlotOf<T>()));
}

template <class T, class Kind, class... Arguments>
Kind& Provide(Arguments&&... arguments) {
  const auto thing = std::make_shared<Kind>(std::forward<Arguments>(arguments)...);
  SharedThings::Current().Put(SharedThings::SlotOf<T>(), std::shared_ptr<T>(thing));
  return *thing;
}

template <class T>
T& Shared() {
  if (T* thing = Provided<T>()) return *thing;
  if constexpr (std::is_default_constructible_v<T>) {
    return Provide<T>();
  } else {
    throw std::logic_error("Something shared was asked for that nobody has provided");
  }
}

}  // namespace Engine
