#pragma once

#include "engine/base/Report.h"

namespace HiddenObject::Log {

// Reports that a call to the museum has failed.
inline void logAPIError(std::string_view message, bool warn = false) {
  Engine::Report(warn ? Engine::Severity::Warning : Engine::Severity::Error,
                 fmt::format("Metagame API Error: {}", message));
}

}  // namespace HiddenObject::Log
