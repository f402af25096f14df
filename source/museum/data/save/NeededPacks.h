#pragma once

#include "engine/routines/Routine.h"
#include "museum/data/save/SaveFile.h"

namespace Vantorel::Museum {

// Fills Progress::AssetPacksNeeded with the asset packs that the scripts of the completed tasks have
// downloaded.
void FillAssetPacksNeededFromSave(const SaveFile& saveWithCompletedTasks);

// Opens the download screen, which downloads the missing packs, and waits until it is closed.
Engine::Routine DownloadMissingPacks(std::vector<std::string> packs);

}  // namespace Vantorel::Museum
