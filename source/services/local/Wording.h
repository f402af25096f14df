#pragma once

#include <functional>
#include <string>

#include "engine/scene/Shared.h"

namespace Services {

// The function that translates the texts of the local services. The program sets it at the start. Without it,
// the texts stay in English.
struct Wording {
  std::function<std::string(const std::string& english)> translation;
};

inline std::string translate(const std::string& english) {
  const Wording& wording = Engine::Shared<Wording>();
  return wording.translation ? wording.translation(english) : english;
}

}  // namespace Services
