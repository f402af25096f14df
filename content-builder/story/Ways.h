#pragma once

#include "story/Compiler.h"

namespace ContentBuilder::Story {

// Puts up the building as the game does, furnishes it with each look in turn, and tries the way from the
// entrance to every waypoint.
BlockedWays FindBlockedWays(const Vantorel::Museum::RenoJsonContainer& rooms);

}  // namespace ContentBuilder::Story
