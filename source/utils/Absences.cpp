/*
 * A coroutine compares the UTC times of consecutive frames and raises Over if more than a minute
 * lies between them.
 */
#include "utils/Absences.h"

#include "engine/scene/World.h"

namespace Zelbrook::Utils {

using namespace Engine;

Absences::Absences() {
  World::Current().routines.Start(WatchForAbsences(), this);
}

Routine Absences::WatchForAbsences() {
  for (DateTime lastFrame = UtcNow();;) {
    co_await NextFrame{};
    const DateTime now = UtcNow();
    // Also stores the new time, so each gap is measured once.
    const auto passed = now - std::exchange(lastFrame, now);
    if (passed > std::chrono::minutes(1)) Over.Raise(passed);
  }
}

}  // namespace Zelbrook::Utils
