#pragma once

#include "Workshop.h"

namespace ContentBuilder {

// Orders "cdn/config.json". In the source, a branch has only what differs from the first that "meta" names.
void AddConfiguration(const std::filesystem::path& source, Workshop& workshop);

// Orders "cdn/timechallengeconf.json", which is the source without its comments.
void AddChallengeConfiguration(const std::filesystem::path& source, Workshop& workshop);

}  // namespace ContentBuilder
