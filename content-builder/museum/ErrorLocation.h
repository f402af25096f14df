#pragma once

#include <stdexcept>
#include <string>

namespace ContentBuilder {

// Calls `work` and returns its result. If it throws an exception, adds `where`, a file and line, to the
// beginning of the message.
decltype(auto) AddLocationToErrors(const std::string& where, auto work) {
  try {
    return work();
  } catch (const std::exception& problem) {
    throw std::runtime_error(where + ": " + problem.what());
  }
}

}  // namespace ContentBuilder
