#pragma once

#include "engine/base/Object.h"
#include "engine/motion/Motion.h"

namespace HiddenObject {

// Something to be done later; it may be empty.
using Action = std::function<void()>;

// Takes a copy, since a callback may replace the very field that holds it.
template <class... Parameters, class... Arguments>
void CallIfSet(std::function<void(Parameters...)> call, Arguments&&... arguments) {
  if (call) call(std::forward<Arguments>(arguments)...);
}

// A callback that does nothing once its owner is gone. Flights, pop-ups and curtains outlive scenes, so
// whatever is handed to them and captures `this` goes through here: Guarded(*this, [this] { Close(); })
template <class Call>
auto Guarded(Engine::Object& owner, Call call) {
  return [owner = Engine::Ref<Engine::Object>(owner), call = std::move(call)](auto&&... arguments) {
    if (owner) call(std::forward<decltype(arguments)>(arguments)...);
  };
}

}  // namespace HiddenObject
