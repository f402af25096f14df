#pragma once

#include "engine/routines/Routine.h"

namespace HiddenObject {

// Gives the player coins for signing in to the social network, once for each account. The routine ends when
// the message about the coins has closed.
Engine::Routine GrantLoginReward();

}  // namespace HiddenObject
