#pragma once

#include <filesystem>

namespace App {

class Game;

// Opens all pages of the gallery, which shows examples of widgets and effects. Tries their functions, and
// saves pictures of them in the folder.
void TryAllPagesOfWidgetGallery(Game& game, const std::filesystem::path& pictureFolder);

}  // namespace App
