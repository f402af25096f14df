#pragma once

#include <filesystem>

namespace ContentBuilder {

struct MuseumFolders {
  std::filesystem::path content;  // as it is authored
  std::filesystem::path made;     // the game's built content
  std::filesystem::path looks;    // where painted looks are kept between builds
};

// Makes sheets, meshes, wallpapers, floorings and records from the files in museum/rooms. Mistakes are
// thrown, or printed and answered with false.
bool BuildMuseum(const MuseumFolders& folders);

}  // namespace ContentBuilder
