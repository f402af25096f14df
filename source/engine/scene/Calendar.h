#pragma once

#include <chrono>
#include <ctime>
#include <string>

#include "engine/scene/Shared.h"

namespace Engine {

using DateTime = std::chrono::sys_time<std::chrono::milliseconds>;

// Tests can change the date and time of the game: Shared<Calendar>().offset += 26h.
struct Calendar {
  std::chrono::milliseconds offset{0};
};

inline DateTime UtcNow() {
  return floor<std::chrono::milliseconds>(std::chrono::system_clock::now()) + Shared<Calendar>().offset;
}

// These functions split a time into year, month, day and so on, in UTC or in the device's time zone.
std::tm ToUtcDateAndTime(DateTime time);
std::tm ToLocalDateAndTime(DateTime time);
// Returns the date and time as text. `format` is a format of std::strftime, such as "%F %T".
std::string FormatTime(const char* format, const std::tm& parts);

}  // namespace Engine
