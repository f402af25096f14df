#pragma once

#include <functional>

#include "engine/routines/Routine.h"

namespace Vantorel::Museum {

// Asks the player, then removes both saves and all preferences, calls back and opens the screen that ends the
// game. Nothing is saved from then on.
Engine::Routine ResetProgress(std::function<void()> onResetCallback);

}  // namespace Vantorel::Museum
