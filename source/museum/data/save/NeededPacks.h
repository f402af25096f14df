#pragma once

#include <string>
#include <vector>

#include "engine/routines/Routine.h"

namespace Vantorel::Museum {

// The asset packs that the scripts of these tasks have had downloaded.
std::vector<std::string> PacksOpenedBy(const std::vector<int>& taskIds);

// Has the download screen make sure that they are there.
Engine::Routine AwaitPacks(std::vector<std::string> packs);

}  // namespace Vantorel::Museum
