#pragma once

#include <filesystem>

namespace ContentBuilder {

class BuildQueue;

// Adds a film for each storyboard in the content's folder "films" to the files to build; Storyboard.h
// describes the format. The films have no sound track. Their sounds are separate files, which the game plays
// at the same time.
void AddFilms(const std::filesystem::path& content, BuildQueue& filesToBuild);

// Adds a picture for each entry of a JSON file to the files to build. An entry is a list of layers, from the
// lowest to the highest. Storyboard.h describes their format (see FilmLayer). The pictures are written to a
// folder with the name of the JSON file.
void AddLayeredPictures(const std::filesystem::path& layersFile, const std::filesystem::path& content,
                        BuildQueue& filesToBuild);

}  // namespace ContentBuilder
