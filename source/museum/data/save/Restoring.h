#pragma once

#include "engine/routines/Routine.h"
#include "museum/data/save/SaveFile.h"

namespace Vantorel::Museum {

// Restores the game's state from a save of any version. Only the download of missing asset packs takes time.
// If a section of the save fails, that is reported and the next section follows.
Engine::Routine RestoreSave(SaveFile save);

}  // namespace Vantorel::Museum
