#pragma once

#include <filesystem>

namespace ContentBuilder {

class BuildQueue;

// Adds the atlases to the files to build. An atlas is a large picture that contains many pictures of the
// folder. "atlases/sprites.json" lists where each of them is. A picture whose setting "atlas" is empty gets a
// file of its own.
void AddAtlases(const std::filesystem::path& pictures, BuildQueue& filesToBuild);

}  // namespace ContentBuilder
