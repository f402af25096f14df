#pragma once

#include <filesystem>

namespace App {

class Game;

// Lets a simulated player play a level and a task, starting from the existing save. Saves a picture of each
// new screen in the folder.
void PlayDemoAndSavePictures(Game& game, const std::filesystem::path& pictureFolder);

}  // namespace App
