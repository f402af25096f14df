#pragma once

#include <source_location>

namespace Engine {

// Used by MustHold. Always returns false.
bool ReportFailureAndReturnFalse(std::source_location location);

// The project's assertion. Use it only for conditions that no player, file or network can make false, so that
// a failure is always a mistake in the program. A development build then stops immediately, also in tests. A
// release build reports the mistake and continues. If continuing would do harm, use the returned condition:
//
//   if (!MustHold(price >= 0)) return false;
inline bool MustHold(bool condition, std::source_location location = std::source_location::current()) {
  return condition || ReportFailureAndReturnFalse(location);
}

}  // namespace Engine
