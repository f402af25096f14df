#pragma once

#include <filesystem>

namespace ContentBuilder {

class Workshop;

// Orders a film for each storyboard in the content's folder "films" (see Storyboard.h). Films are silent;
// their sound is a score like any other.
void AddFilms(const std::filesystem::path& content, Workshop& workshop);

// Orders a picture for each entry of a table, which has its layers as a shot has them. They go to a folder of
// the table's name.
void AddStills(const std::filesystem::path& table, const std::filesystem::path& content, Workshop& workshop);

}  // namespace ContentBuilder
