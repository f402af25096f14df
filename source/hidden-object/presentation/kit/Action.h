#pragma once

#include "engine/base/Object.h"
#include "engine/motion/Motion.h"

namespace HiddenObject {

// A callback, which may be empty.
using Action = std::function<void()>;

// Calls a callback unless it is empty. The callback is copied first, because it may replace the field in
// which it is stored.
template <class... Parameters, class... Arguments>
void CallIfSet(std::function<void(Parameters...)> call, Arguments&&... arguments) {
  if (call) call(std::forward<Arguments>(arguments)...);
}

// Returns a callback that does nothing once its owner is destroyed. Pop-ups, loading screens and the reward
// icons that fly across the screen outlive engine scenes. Use this function for callbacks that are passed to
// them and capture `this`: Guarded(*this, [this] { Close(); })
template <class Call>
auto Guarded(Engine::Object& owner, Call callWhileOwnerExists) {
  return [owner = Engine::Ref<Engine::Object>(owner),
          call = std::move(callWhileOwnerExists)](auto&&... arguments) {
    if (owner) call(std::forward<decltype(arguments)>(arguments)...);
  };
}

}  // namespace HiddenObject
