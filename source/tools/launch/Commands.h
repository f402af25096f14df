#pragma once

#include <functional>
#include <span>
#include <string>

namespace Tools {

// The `value` of commands and launch options that have no value.
inline constexpr const char* kNoValue = nullptr;

// A command that a developer can run from the command line: `quorvane --run NAME[=VALUE]`.
struct Command {
  enum Moment {
    InsteadOfTheGame,  // the program ends after the command
    AfterTheLaunch,    // the game continues after the command
  };

  const char* name;
  const char* value;  // description of the value for --help; null if the command has no value
  Moment moment;
  std::function<std::string(const std::string& value)> run;  // returns the text to print, or throws
};

std::span<const Command> AllCommands();
// Finds the command for the argument "NAME" or "NAME=VALUE". Returns null if there is no such command, or if
// the value is missing or not expected.
const Command* FindCommand(const std::string& commandText);
// Runs a command for which FindCommand doesn't return null. If its `moment` is AfterTheLaunch, the command
// waits for the launch, and its errors are logged. Otherwise it runs immediately, and this function throws an
// exception if the command fails.
void RunCommand(const std::string& commandText);

// Returns whether the museum, the 3D part of the game, exists and has finished its launch.
bool GameIsRunning();

}  // namespace Tools
