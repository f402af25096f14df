#pragma once

#include "engine/routines/Routine.h"
#include "museum/data/save/SaveFile.h"

namespace Vantorel::Museum {

// Notes in the Progress which asset packs the scripts of the completed tasks have had downloaded.
void FillAssetPacksNeededFromSave(const SaveFile& save);

// Has the download screen make sure that they are there.
Engine::Routine AwaitPacks(std::vector<std::string> packs);

}  // namespace Vantorel::Museum
