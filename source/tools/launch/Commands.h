#pragma once

#include <functional>
#include <span>
#include <string>

namespace Tools {

// What a developer can have done from the command line: `quorvane --run NAME[=VALUE]`.
struct Command {
  enum Moment {
    InsteadOfTheGame,  // which then ends
    AfterTheLaunch,    // and the game goes on
  };

  const char* name;
  const char* value;  // what it takes, or none
  Moment moment;
  std::function<std::string(const std::string& value)> run;  // gives what is printed, or throws
};

std::span<const Command> Commands();
// The one that "NAME" or "NAME=VALUE" asks for; none when there is no such, or its value is missing.
const Command* FindCommand(const std::string& call);
// At its moment. The failure of one that runs instead of the game is thrown, that of the others reported.
void RunCommand(const std::string& call);

// Whether there is a museum, and its launch is over.
bool GameIsRunning();

}  // namespace Tools
