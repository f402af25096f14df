#pragma once

#include <filesystem>

namespace ContentBuilder {

class BuildQueue;

// Adds a film to `filesToBuild` for each storyboard in the content's folder "films". Storyboard.h describes
// the format of a storyboard. The films have no sound track. If a film has a sound, the sound is a separate
// file, which the game plays at the same time.
void AddFilms(const std::filesystem::path& content, BuildQueue& filesToBuild);

// Adds pictures to `filesToBuild`, one for each entry of a JSON file. An entry is a list of layers, from the
// lowest to the highest. FilmLayer in Storyboard.h describes the format of a layer. The pictures are written
// to a folder with the name of the JSON file.
void AddLayeredPictures(const std::filesystem::path& layersFile, const std::filesystem::path& content,
                        BuildQueue& filesToBuild);

}  // namespace ContentBuilder
