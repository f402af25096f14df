#pragma once

#include <chrono>
#include <optional>
#include <string>

namespace Zelbrook::Utils {

// What the device's own clock and calendar show, in whichever zone it is.
using LocalTime = std::chrono::local_seconds;
using LocalDay = std::chrono::local_days;

LocalTime LocalNow();
inline LocalDay LocalToday() {
  return floor<std::chrono::days>(LocalNow());
}
// From 1 to 31.
int DayOfMonth(LocalDay day = LocalToday());

// "2031-05-17T14:02:09". A fraction or a zone after that is passed over.
std::string LocalTimeText(LocalTime time);
std::optional<LocalTime> ParseLocalTime(const std::string& text);

}  // namespace Zelbrook::Utils
