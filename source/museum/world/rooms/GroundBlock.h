#pragma once

#include "engine/space/SpaceNode.h"

namespace Vantorel::Museum {

// An invisible block, as large as its node's scale, under furniture that isn't flat. Characters walk on it.
// If it is a wall, they walk around it.
class GroundBlock : public Engine::SpaceComponent {
 public:
  bool IsWall = false;
  FIELDS(IsWall)
};

}  // namespace Vantorel::Museum
