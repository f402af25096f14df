#pragma once

#include "story/Draft.h"

namespace ContentBuilder::Story {

// Gives each look that players can choose its title, and removes the names of all other looks. The rows of
// the table are "lobby/bench/shell,English,German,Spanish,French".
void TitleLooks(const SourceFile& table, Draft& draft);

}  // namespace ContentBuilder::Story
