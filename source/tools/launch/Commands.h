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
// Runs the command, which must exist, now or after the launch, depending on its `moment`. A failed command of
// the kind InsteadOfTheGame throws an exception. Errors of the other commands are logged.
void RunCommand(const std::string& commandText);

// Returns whether the museum exists and its launch has finished.
bool GameIsRunning();

}  // namespace Tools
