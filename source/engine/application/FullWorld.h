#pragma once

#include "engine/scene/World.h"

namespace Engine {

// A world with all of the engine's systems. It needs no window.
class FullWorld : public World {
 public:
  FullWorld();
};

}  // namespace Engine
