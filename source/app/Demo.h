#pragma once

#include <filesystem>

namespace App {

class Game;

// Plays the game as a newcomer would and leaves a picture of every screen in the folder.
void PlayDemo(Game& game, const std::filesystem::path& pictures);

}  // namespace App
