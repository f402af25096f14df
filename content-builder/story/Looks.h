#pragma once

#include "story/CompilerState.h"

namespace ContentBuilder::Story {

// Gives each look that players can choose its title, and removes the names of all other looks. The rows of
// the table are "lobby/bench/shell,English,German,Spanish,French".
void AddLookTitles(const SourceFile& table, CompilerState& state);

}  // namespace ContentBuilder::Story
