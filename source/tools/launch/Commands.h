#pragma once

#include <functional>
#include <span>
#include <string>

#include "engine/routines/Routine.h"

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
  std::function<std::string(const std::string& value)> run;  // gives what is printed
};

std::span<const Command> Commands();
// The one that "NAME" or "NAME=VALUE" asks for; none when there is no such, or its value is missing.
const Command* FindCommand(const std::string& call);
Engine::Routine RunCommand(std::string call);

}  // namespace Tools
