#pragma once

#include <filesystem>

#include "museum/data/content/RenoJsonContainer.h"

namespace Vantorel::Museum {

// Makes a game that was just started play the story in `sampleContent` in the small sample museum, without
// the intro film, sprite sheets and asset packs. `contentFolder` is `settings.content` of the test.
void ReplaceMuseumWithSample(const RenoJsonContainer& sampleContent,
                             const std::filesystem::path& contentFolder);

}  // namespace Vantorel::Museum
