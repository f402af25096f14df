#pragma once

#include <filesystem>

namespace App {

class Game;

// Opens all pages of the gallery, which shows developers examples of widgets and effects. On each page, tries
// the examples and saves a picture of the page in the folder.
void TryAllPagesOfWidgetGallery(Game& game, const std::filesystem::path& pictureFolder);

}  // namespace App
