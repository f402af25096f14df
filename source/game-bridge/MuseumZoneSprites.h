#pragma once

#include "engine/routines/Routine.h"

namespace Vantorel::RenovationGame {

// Lets other code unload the museum's sprite sheets to free memory, and load them again. The museum provides
// this object before it raises GameLoadedAndIdle. Get it with SharedObjectIfCreated<MuseumZoneSprites>(),
// which returns null if the program runs without the museum.
class MuseumZoneSprites {
 public:
  virtual ~MuseumZoneSprites() = default;

  // Returns false while the player plays a level.
  virtual bool IsMuseumShown() const = 0;
  virtual void UnloadAllZones() = 0;
  virtual Engine::Routine LoadAllZones() = 0;
};

}  // namespace Vantorel::RenovationGame
