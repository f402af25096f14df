#pragma once

#include <chrono>
#include <optional>
#include <string>

namespace Zelbrook::Utils {

// Times and dates in the time zone of the device.
using LocalTime = std::chrono::local_seconds;
using LocalDay = std::chrono::local_days;

LocalTime LocalNow();
inline LocalDay LocalToday() {
  return floor<std::chrono::days>(LocalNow());
}
// Returns the day of the month, from 1 to 31.
int DayOfMonth(LocalDay day = LocalToday());

// Convert between a time and a text such as "2031-05-17T14:02:09". When a text is parsed, fractions of a
// second and a time zone at its end are ignored.
std::string LocalTimeText(LocalTime time);
std::optional<LocalTime> ParseLocalTime(const std::string& text);

}  // namespace Zelbrook::Utils
