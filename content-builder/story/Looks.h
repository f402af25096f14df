#pragma once

#include "story/Draft.h"

namespace ContentBuilder::Story {

// Gives each look that can be chosen the title that players read, from a table whose rows are
// "lobby/bench/shell,English,German,Spanish,French". The other looks lose their names.
void TitleLooks(const SourceFile& table, Draft& draft);

}  // namespace ContentBuilder::Story
