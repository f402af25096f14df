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

// What can be set on the command line or in a file; `quorvane --help` lists it.
struct Settings {
  int width = 1280, height = 720;
  bool fullscreen = false;
  bool offscreen = false;
  bool verbose = false;
  bool museum = true;                          // or else the levels alone, behind a start screen
  std::filesystem::path data;                  // instead of the player's own folder
  std::filesystem::path content;               // looked in before the game's own content
  std::string contentAddress;                  // where scenes, music and configuration are downloaded from
  std::string language;                        // such as "de"
  std::optional<int> level;                    // counted from 0; the game opens on it at once
  std::optional<HiddenObject::PlayMode> mode;  // of the first level played
  std::optional<uint32_t> seed;

  std::string page;                // opens the gallery there instead of the game
  std::filesystem::path pictures;  // the game plays by itself and leaves its pictures there

#ifdef QUORVANE_DEVELOPMENT
  Tools::LaunchOptions tools;
#endif

  // Takes the place of local services; set by main alone, so that tests and benchmarks never reach the
  // outside world.
  std::function<void()> provideServices = [] {};

  bool help = false;  // they were only asked about, and have been listed

  // Later ones hold over earlier ones. None when they can't be understood, after saying why on the terminal.
  static std::optional<Settings> Read(std::span<const std::string> arguments);
};

}  // namespace App
