#pragma once

#include <filesystem>

namespace ContentBuilder {

struct MuseumFolders {
  std::filesystem::path content;  // authored content
  std::filesystem::path made;     // built content, which the game loads
  std::filesystem::path looks;    // painted looks, which are kept for the next build
};

// Makes the museum's sprite sheets, meshes, wallpapers, floors and records from the files in museum/rooms.
// Errors in these files throw an exception. If a product can't be made, prints the reason and returns false.
bool BuildMuseum(const MuseumFolders& folders);

}  // namespace ContentBuilder
