#pragma once

#include "museum/world/characters/acting/Acts.h"

namespace ContentBuilder::Story {

// Makes one of the museum's people as the game does, and finds which of her acts are done to furniture. What
// is wrong with her, with a mood or with what furniture asks of her is a mistake.
std::map<std::string, Vantorel::Museum::Work> FindWorks(std::vector<std::string>& mistakes);

}  // namespace ContentBuilder::Story
