#pragma once

#include "engine/scene/World.h"

namespace Engine {

// A game world with all systems of the engine, such as Input and Audio. It needs no window.
class GameWorld : public World {
 public:
  GameWorld();
};

}  // namespace Engine
