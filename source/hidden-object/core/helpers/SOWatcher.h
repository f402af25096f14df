#pragma once

#include <concepts>
#include <functional>

#include "engine/routines/Routine.h"

namespace HiddenObject {

// What has one number to be watched: a booster's count, the things found, the season's tokens.
template <class T>
concept IGetIntValue = requires(const T& so) {
  { so.getIntValue() } -> std::same_as<int>;
};

// Looks at a number every so many seconds of real time, and calls back when it is no longer the same. Ends
// with its owner.
class SOWatcher {
 public:
  SOWatcher() = default;
  // `so` must last as long as the owner.
  SOWatcher(Engine::Object& owner, const IGetIntValue auto& so, std::function<void()> onChange, float freq)
      : watching_(Start(owner, [&so] { return so.getIntValue(); }, std::move(onChange), freq)) {}

  void destroy() { watching_.Stop(); }

 private:
  static Engine::RoutineHandle Start(Engine::Object& owner, std::function<int()> getIntValue,
                                     std::function<void()> onChange, float freq);

  Engine::RoutineHandle watching_;
};

}  // namespace HiddenObject
