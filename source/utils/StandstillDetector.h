#pragma once

#include "engine/base/Event.h"
#include "engine/routines/Routine.h"
#include "engine/scene/Calendar.h"

namespace Zelbrook::Utils {

// Detects when the running game has stood still for more than a minute, for example because the computer was
// in sleep mode. The game then treats this time as if it had been closed.
class StandstillDetector : public Engine::Object {
 public:
  StandstillDetector();

  // Raised in the first frame after the standstill, with its duration.
  Engine::Event<std::chrono::milliseconds> StandstillEnded;

 private:
  Engine::Routine DetectStandstills();
};

}  // namespace Zelbrook::Utils
