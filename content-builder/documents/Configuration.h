#pragma once

#include "BuildQueue.h"

namespace ContentBuilder {

// Adds the file "cdn/config.json", the configuration of the game, to the files to build. It has several
// branches for A/B tests. Each branch contains the settings for one group of players. In the source file, the
// first branch in the list "branches" is complete, and the others contain only what differs from it. In the
// built file, each branch is complete.
void AddGameConfiguration(const std::filesystem::path& sourceFile, BuildQueue& filesToBuild);

// Adds the file "cdn/timechallengeconf.json" to the files to build. It is the source file without its
// comments.
void AddChallengeConfiguration(const std::filesystem::path& sourceFile, BuildQueue& filesToBuild);

}  // namespace ContentBuilder
