#pragma once

#include <filesystem>

namespace ContentBuilder {

class BuildQueue;

// Orders the sounds and music of a folder: its scores, played on the instruments of instruments.json. A file
// holds one score (see Score.h) or a list of them.
void AddSounds(const std::filesystem::path& sounds, BuildQueue& queue);

}  // namespace ContentBuilder
