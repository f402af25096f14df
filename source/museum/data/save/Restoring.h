#pragma once

#include "engine/routines/Routine.h"
#include "museum/data/save/SaveFile.h"

namespace Vantorel::Museum {

// Makes the game what the save, of any version, says. It waits only for the asset packs; a section that fails
// is reported and the next one follows.
Engine::Routine RestoreSave(SaveFile save);

}  // namespace Vantorel::Museum
