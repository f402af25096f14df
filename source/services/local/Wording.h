#pragma once

#include <functional>
#include <string>

#include "engine/scene/Shared.h"

namespace Services {

// How the local services put what they show into the player's language.
struct Wording {
  std::function<std::string(const std::string& english)> translation;
};

inline std::string translate(const std::string& english) {
  const Wording& wording = Engine::Shared<Wording>();
  return wording.translation ? wording.translation(english) : english;
}

}  // namespace Services
