#pragma once

#include <filesystem>

namespace App {

class Game;

// From whatever progress there is, plays a level and does a task as a player would, and leaves a picture of
// every screen on the way in the folder.
void PlayDemo(Game& game, const std::filesystem::path& pictures);

}  // namespace App
