#pragma once

#include "story/StoryCompilerState.h"

namespace ContentBuilder::Story {

// Adds the titles that players see when they choose the design of an object from a list. The names of all
// other designs are removed from the game's data. A row of the table contains the internal name of a design,
// its English title and the translations, as in "lobby/bench/shell,Shell sofa,Muschelsofa,...".
void AddTitlesOfSelectableFurniture(const SourceFile& titleTable, StoryCompilerState& state);

}  // namespace ContentBuilder::Story
