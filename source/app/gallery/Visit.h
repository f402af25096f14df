#pragma once

#include <filesystem>

namespace App {

class Game;

// Tries everything in the gallery and leaves a picture of every page in the folder.
void VisitGallery(Game& game, const std::filesystem::path& pictures);

}  // namespace App
