#pragma once

#include <functional>
#include <string>

#include "engine/scene/Shared.h"

namespace Services {

// Translates the texts of the classes in services/local, which replace online services such as the app store.
// The program sets `translation` at the start. Without it, the texts stay in English.
struct Wording {
  std::function<std::string(const std::string& english)> translation;
};

inline std::string translate(const std::string& english) {
  const Wording& wording = Engine::Shared<Wording>();
  return wording.translation ? wording.translation(english) : english;
}

}  // namespace Services
