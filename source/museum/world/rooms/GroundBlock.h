#pragma once

#include "engine/space/SpaceNode.h"

namespace Vantorel::Museum {

// A block as large as its node's scale that nobody sees, under furniture that is more than flat. People walk
// on it or, if it is a wall, round it.
class GroundBlock : public Engine::SpaceComponent {
 public:
  bool IsWall = false;
  FIELDS(IsWall)
};

}  // namespace Vantorel::Museum
