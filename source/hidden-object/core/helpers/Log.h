#pragma once

#include "engine/base/Report.h"

namespace HiddenObject::Log {

// Reports an error in a call to the metagame, which is the museum part of the game.
inline void logAPIError(std::string_view message, bool warn = false) {
  Engine::Report(warn ? Engine::Severity::Warning : Engine::Severity::Error,
                 fmt::format("Metagame API Error: {}", message));
}

}  // namespace HiddenObject::Log
