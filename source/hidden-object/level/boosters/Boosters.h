#pragma once

#include "engine/canvas/Widget.h"
#include "engine/motion/Motion.h"
#include "engine/scene/Shared.h"
#include "hidden-object/core/state/PowerUpType.h"

namespace HiddenObject {

// Starts and stops the boosters of a level, one at a time. Those that change the scene wait until it is zoomed out.
class Boosters : public Engine::Widget, public Engine::Single<Boosters> {
 public:
  // Raised when whatever ran has been cut short.
  Engine::Event<> Stopped;

  // False when another one runs.
  bool showPowerUp(PowerUpType type);
  // Ends the one that runs or waits, and restores the scene; harmless when there is none.
  void StopPowerUp();
};

}  // namespace HiddenObject
