#pragma once

#include <filesystem>

namespace App {

class Game;

// Opens all pages of the gallery, tries their functions, and saves pictures of them in the folder.
void VisitGallery(Game& game, const std::filesystem::path& pictures);

}  // namespace App
