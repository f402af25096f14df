#pragma once

#include <functional>

#include "engine/routines/Routine.h"

namespace Vantorel::Museum {

// Asks the player for confirmation. Then deletes the saves on the device and in the cloud and all
// preferences, calls the callback, and opens the screen that quits the game. From then on, nothing is saved.
Engine::Routine ResetProgress(std::function<void()> onResetCallback);

}  // namespace Vantorel::Museum
