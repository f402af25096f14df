#pragma once

#include "story/StoryCompilerState.h"

namespace ContentBuilder::Story {

// Objects have several designs. Players can choose some of them from a list. This function adds the titles
// that the list shows, and removes the names of all other designs. The rows of the table are
// "lobby/bench/shell,English,German,Spanish,French".
void AddTitlesOfSelectableFurniture(const SourceFile& titleTable, StoryCompilerState& state);

}  // namespace ContentBuilder::Story
