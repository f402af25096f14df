#pragma once

#include <cmath>

#include "engine/base/Event.h"
#include "utils/WaitForResult.h"

namespace Zelbrook::Utils {

// A value that raises an event when it changes:
//
//   soundEffects.Changed.Subscribe(*this, [this](auto& cell, bool previous) { ... });
template <class T>
class Boxed {
 public:
  explicit Boxed(T initialValue = {}) : value_(std::move(initialValue)) {}

  const T& Value() const { return value_; }
  void SetValue(T value);

  // Raised with this object, which already contains the new value, and with the previous value.
  Engine::Event<const Boxed&, const T&> Changed;
  // If false, the event is also raised when the new value equals the old one.
  bool ChangeEqualityCheck = true;

  // Returns a Waitable that completes at the next change, with the new value. All calls before this change
  // return the same Waitable.
  std::shared_ptr<WaitForResult<T>> WaitForChange() {
    if (!nextChange_) nextChange_ = std::make_shared<WaitForResult<T>>();
    return nextChange_;
  }

 private:
  bool Equals(const T& other) const;

  std::shared_ptr<WaitForResult<T>> nextChange_;
  T value_;
};

// Implementation

template <class T>
void Boxed<T>::SetValue(T value) {
  if (ChangeEqualityCheck && Equals(value)) return;
  const T previous = std::exchange(value_, value);
  Changed.Raise(*this, previous);
  if (const auto change = std::exchange(nextChange_, nullptr)) change->Continue(std::move(value));
}

template <class T>
bool Boxed<T>::Equals(const T& other) const {
  if constexpr (std::is_floating_point_v<T>) {
    if (std::isnan(value_) && std::isnan(other)) return true;
  }
  // Two null references don't count as equal. So if the value is null and SetValue sets it to null again, the
  // event Changed is still raised.
  if constexpr (std::is_constructible_v<T, std::nullptr_t> && std::is_constructible_v<bool, T>) {
    if (!value_) return false;
  }
  return value_ == other;
}

}  // namespace Zelbrook::Utils
