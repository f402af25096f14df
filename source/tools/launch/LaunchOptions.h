#pragma once

#include <span>

#include "engine/base/Json.h"

namespace Tools {

// What the command line of a development build has asked for beyond a player's.
struct LaunchOptions {
  Engine::Json museum = Engine::Json::object();  // laid over content/museum/settings.json
  std::string pageOrigin;                        // of the content tool
  std::string task;                              // to begin at, by its id or its name
  bool guides = false;
  bool desk = false, debugVersion = false;  // switches of AssetsManager
  std::vector<std::string> commands;
};

// A line of `quorvane --help`.
struct LaunchOption {
  const char* name;
  const char* value;  // what it takes, or none
  std::string meaning;
  bool (*read)(LaunchOptions&, const std::string& value);  // false when the value is wrong
};

std::span<const LaunchOption> DeveloperOptions();

}  // namespace Tools
