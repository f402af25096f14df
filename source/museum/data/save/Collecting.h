#pragma once

#include "museum/data/save/SaveFile.h"

namespace Vantorel::Museum {

// Returns a save of the game's current state, which it collects from all systems that own a part of it.
SaveFile CreateSaveOfCurrentProgress();

}  // namespace Vantorel::Museum
