#pragma once

#include "engine/routines/Routine.h"

namespace HiddenObject {

// Coins for being signed in to the social network, once for each account. Ends when the player has seen them.
Engine::Routine GrantLoginReward();

}  // namespace HiddenObject
