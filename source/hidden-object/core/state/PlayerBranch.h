#pragma once

#include <string>

#include "engine/scene/Shared.h"

namespace HiddenObject {

// The branch of the A/B test to which the cloud has assigned the player. Get it with Shared<PlayerBranch>().
struct PlayerBranch {
  std::string name = "A";
};

}  // namespace HiddenObject
