#pragma once

#include <filesystem>

namespace ContentBuilder {

class Workshop;

// Orders a film for each storyboard in the content's folder "films" (see Storyboard.h). Films are silent;
// their sound is a score like any other.
void AddFilms(const std::filesystem::path& content, Workshop& workshop);

}  // namespace ContentBuilder
