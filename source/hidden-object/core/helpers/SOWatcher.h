#pragma once

#include <functional>

#include "engine/routines/Routine.h"

namespace HiddenObject {

// Looks at a number every so many seconds of real time, and calls back when it is no longer the same. Ends
// with its owner.
class SOWatcher {
 public:
  SOWatcher() = default;
  SOWatcher(Engine::Object& owner, std::function<int()> getIntValue, std::function<void()> onChange,
            float freq);

  void destroy() { watching_.Stop(); }

 private:
  Engine::RoutineHandle watching_;
};

}  // namespace HiddenObject
