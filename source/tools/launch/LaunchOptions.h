#pragma once

#include <span>

#include "engine/base/Json.h"

namespace Tools {

// The values of the command line options that only development builds have.
struct LaunchOptions {
  Engine::Json museumSettings = Engine::Json::object();  // overrides values of content/museum/settings.json
  std::string pageOrigin;                                // scheme, host and port of the content tool's page
  std::string task;                                      // id or name of the task to jump to
  bool showsDebugLines = false;
  // Gives rewards without advertisements, and makes it easy to win levels. Copied to AssetsManager::onPC.
  bool hasLevelCheats = false;
  bool debugVersion = false;  // copied to AssetsManager::debugVersion
  std::vector<std::string> commands;
};

// A command line option, which `quorvane --help` also lists.
struct LaunchOption {
  const char* name;
  const char* value;  // description of the value; null if the option has no value
  std::string meaning;
  // Returns false if the value is invalid.
  bool (*read)(LaunchOptions& optionsToFill, const std::string& value);
};

std::span<const LaunchOption> DeveloperOptions();

}  // namespace Tools
