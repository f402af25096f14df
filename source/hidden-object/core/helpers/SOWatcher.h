#pragma once

#include <concepts>
#include <functional>

#include "engine/routines/Routine.h"

namespace HiddenObject {

// A type with a number that can be watched for changes, such as the number of found items.
template <class T>
concept IGetIntValue = requires(const T& so) {
  { so.getIntValue() } -> std::same_as<int>;
};

// Checks a number at regular intervals, and calls `onChange` if it has changed. `freq` is the interval in
// seconds of real time. The checks end when the owner is destroyed.
class SOWatcher {
 public:
  SOWatcher() = default;
  // `so.getIntValue()` returns the number to check. The object `so` must exist as long as the owner.
  SOWatcher(Engine::Object& owner, const IGetIntValue auto& so, std::function<void()> onChange, float freq)
      : watching_(Start(owner, [&so] { return so.getIntValue(); }, std::move(onChange), freq)) {}

  void destroy() { watching_.Stop(); }

 private:
  static Engine::RoutineHandle Start(Engine::Object& owner, std::function<int()> getIntValue,
                                     std::function<void()> onChange, float freq);

  Engine::RoutineHandle watching_;
};

}  // namespace HiddenObject
