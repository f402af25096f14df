#pragma once

#include <filesystem>

namespace App {

class Game;

// Opens all pages of the gallery, which shows developers examples of widgets and effects. Tries some of the
// examples, and saves pictures of the pages in the folder. At the start, the page "Widgets" must be open.
void TryAllPagesOfWidgetGallery(Game& game, const std::filesystem::path& pictureFolder);

}  // namespace App
