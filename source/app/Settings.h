#pragma once

#include <filesystem>
#include <functional>
#include <optional>
#include <span>
#include <string>

#include "hidden-object/core/state/PlayMode.h"

#ifdef QUORVANE_DEVELOPMENT
#include "tools/launch/LaunchOptions.h"
#endif

namespace App {

// The options of the program, from the command line or a JSON file. `quorvane --help` describes them.
struct Settings {
  int width = 1280, height = 720;
  bool fullscreen = false;
  bool offscreen = false;
  bool verbose = false;
  bool museum = true;  // false: only the levels, with a start screen
  // The folder for the save. If it is empty, the game uses the folder "data" in pictureFolder, or the
  // player's usual folder if pictureFolder is empty, too.
  std::filesystem::path data;
  std::filesystem::path content;  // a folder with files that replace those of the game's content
  std::string contentAddress;     // the address of the server for downloads, such as levels and asset packs
  std::string language;           // such as "de"
  std::optional<int> level;       // the level to open at the start; the first level is 0
  std::optional<HiddenObject::PlayMode> mode;  // the play mode of the first level that is played
  std::optional<uint32_t> seed;

  // If set, this page of the gallery opens instead of the game. The gallery shows developers an example of
  // each widget and effect.
  std::string galleryPage;
  std::filesystem::path pictureFolder;  // if set, the game plays by itself and saves pictures in this folder

#ifdef QUORVANE_DEVELOPMENT
  Tools::LaunchOptions tools;
#endif

  // Registers real services instead of the local stand-ins. Only main.cpp sets this, so tests and benchmarks
  // never use the network.
  std::function<void()> provideOnlineServices = [] {};

  bool help = false;  // true if the list of options was printed and the program should end

  // Reads the command line. If an option occurs twice, the later value is used. After an error, prints a
  // message and returns nullopt.
  static std::optional<Settings> FromArguments(std::span<const std::string> arguments);
};

}  // namespace App
