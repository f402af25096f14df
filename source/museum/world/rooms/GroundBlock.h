#pragma once

#include "engine/space/SpaceNode.h"

namespace Vantorel::Museum {

// An invisible block, as large as its node's scale, in the place of furniture with an uneven surface.
// Characters walk on the block instead of the furniture. If IsWall is true, they walk around it.
class GroundBlock : public Engine::SpaceComponent {
 public:
  bool IsWall = false;
  FIELDS(IsWall)
};

}  // namespace Vantorel::Museum
