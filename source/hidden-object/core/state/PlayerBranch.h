#pragma once

#include <string>

#include "engine/scene/Shared.h"

namespace HiddenObject {

// Shared<PlayerBranch>(): the side of the A/B test that the cloud has put this player on.
struct PlayerBranch {
  std::string name = "A";
};

}  // namespace HiddenObject
