#pragma once

#include <filesystem>

namespace ContentBuilder {

class Workshop;

// Orders copies of the system fonts that a list names, and the game's own list of them.
void AddFonts(const std::filesystem::path& list, Workshop& workshop);

}  // namespace ContentBuilder
