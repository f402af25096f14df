#pragma once

#include <filesystem>

namespace ContentBuilder {

struct MuseumFolders {
  std::filesystem::path content;       // authored content
  std::filesystem::path builtContent;  // files that the game loads
  // Painted pictures of all 3D models, such as furniture. They are kept for the next build.
  std::filesystem::path pictureCache;
};

// Makes the museum's sprite sheets, meshes, wallpapers, floors and database records from the files in
// museum/rooms. Errors in these files throw an exception. If one of the output files can't be made, prints
// the reason and returns false.
bool BuildMuseumContent(const MuseumFolders& folders);

}  // namespace ContentBuilder
