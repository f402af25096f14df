#pragma once

#include <filesystem>

namespace ContentBuilder {

class BuildQueue;

// Adds all sounds and music of a folder to the files to build. Each JSON file in the folder
// contains one score (see Score.h) or a list of scores. They are played on the instruments in
// instruments.json.
void AddSounds(const std::filesystem::path& sounds, BuildQueue& filesToBuild);

}  // namespace ContentBuilder
