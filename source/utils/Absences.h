#pragma once

#include "engine/base/Event.h"
#include "engine/routines/Routine.h"
#include "engine/scene/Calendar.h"

namespace Zelbrook::Utils {

// Notices that the open game has stood still for more than a minute, as when the machine sleeps. The player
// was away for that time, as if the game had been closed.
class Absences : public Engine::Object {
 public:
  Absences();

  // Raised in the first frame afterwards, with the length of the absence.
  Engine::Event<std::chrono::milliseconds> Over;

 private:
  Engine::Routine Watch();
};

}  // namespace Zelbrook::Utils
