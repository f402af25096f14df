#pragma once

#include "engine/base/Event.h"
#include "engine/routines/Routine.h"
#include "engine/scene/Calendar.h"

namespace Zelbrook::Utils {

// Detects when the running game has drawn no frame for more than a minute, for example because the computer
// was in sleep mode. The player then gets energy and donations for this time, as if the game had been closed.
class GameFreezeDetector : public Engine::Object {
 public:
  GameFreezeDetector();

  // Raised in the first frame after the freeze, with its duration.
  Engine::Event<std::chrono::milliseconds> FreezeEnded;

 private:
  Engine::Routine DetectFreezes();
};

}  // namespace Zelbrook::Utils
