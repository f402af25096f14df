#include "hidden-object/core/helpers/SOWatcher.h"

#include "engine/scene/World.h"

namespace HiddenObject {

using namespace Engine;

namespace {

Routine Watch(Ref<Object> owner, std::function<int()> getIntValue, std::function<void()> onChange,
              float freq) {
  for (int oldVal = getIntValue();;) {
    co_await RealSeconds{std::max(freq, 0.001f)};
    if (!owner) co_return;
    if (const int value = getIntValue(); std::exchange(oldVal, value) != value) onChange();
  }
}

}  // namespace

// The coroutine is started without an owner. Otherwise it would end when the owner's node is deactivated for
// a while.
RoutineHandle SOWatcher::Start(Object& owner, std::function<int()> getIntValue,
                               std::function<void()> onChange, float freq) {
  return World::Current().routines.Start(Watch(owner, std::move(getIntValue), std::move(onChange), freq));
}

}  // namespace HiddenObject
