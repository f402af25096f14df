#pragma once

#include <source_location>

namespace Engine {

// For MustHold alone; always false.
bool ReportBroken(std::source_location place);

// States what is true here whatever players, files and the network do; anything else is a mistake in the
// program. A development build stops there, tests with it, before the wrong state travels on. A player's game
// reports it and goes on, and the answer is for places where that would do harm:
//
//   if (!MustHold(price >= 0)) return false;
inline bool MustHold(bool condition, std::source_location place = std::source_location::current()) {
  return condition || ReportBroken(place);
}

}  // namespace Engine
