#pragma once

#include <filesystem>

#include "museum/data/content/RenoJsonContainer.h"

namespace Vantorel::Museum {

// Replaces the museum with a small sample museum, and its story with the one in `sampleContent`. The game
// then needs no intro film, sprite sheets or asset packs. Call this directly after the start of the game.
// `contentFolder` must be the folder `settings.content`, in which the game looks first for its files.
void ReplaceMuseumWithSample(const RenoJsonContainer& sampleContent,
                             const std::filesystem::path& contentFolder);

}  // namespace Vantorel::Museum
