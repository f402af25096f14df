#pragma once

#include <filesystem>
#include <optional>
#include <string>

namespace App {

// What can be set from the command line; `quorvane --help` lists it.
struct Settings {
  int width = 1280, height = 720;
  bool fullscreen = false;
  bool offscreen = false;
  std::string page;                // where the gallery opens
  std::filesystem::path data;      // instead of the player's own folder
  std::filesystem::path content;   // looked in before the game's own content
  std::filesystem::path pictures;  // the game plays by itself and leaves its pictures there

  bool help = false;  // they were only asked about, and have been listed

  // None when they can't be understood, after saying why on the terminal.
  static std::optional<Settings> Read(int count, char** arguments);
};

}  // namespace App
