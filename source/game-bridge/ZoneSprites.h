#pragma once

#include "engine/routines/Routine.h"

namespace Vantorel::RenovationGame {

// The museum's pictures, as far as others may move them out of memory. The museum provides it before it
// reports that it is loaded and idle; without a museum there is none: Provided<ZoneSprites>().
class ZoneSprites {
 public:
  virtual ~ZoneSprites() = default;

  // False while a level is played.
  virtual bool IsMuseumShown() const = 0;
  virtual void UnloadAllZones() = 0;
  virtual Engine::Routine LoadAllZones() = 0;
};

}  // namespace Vantorel::RenovationGame
