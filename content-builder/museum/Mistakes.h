#pragma once

#include <stdexcept>
#include <string>

namespace ContentBuilder {

// Does the work, and puts a file and line before whatever goes wrong in it.
decltype(auto) At(const std::string& where, auto work) {
  try {
    return work();
  } catch (const std::exception& problem) {
    throw std::runtime_error(where + ": " + problem.what());
  }
}

}  // namespace ContentBuilder
