#pragma once

#include <chrono>
#include <ctime>
#include <string>

#include "engine/scene/Shared.h"

namespace Engine {

using DateTime = std::chrono::sys_time<std::chrono::milliseconds>;

// The device's date and time. Tests move it: Shared<Calendar>().offset += 26h.
struct Calendar {
  std::chrono::milliseconds offset{0};
};

inline DateTime UtcNow() {
  return floor<std::chrono::milliseconds>(std::chrono::system_clock::now()) + Shared<Calendar>().offset;
}

// Year, month, day and the rest in Greenwich, or as the device's own clock shows them.
std::tm UtcParts(DateTime time);
std::tm LocalParts(DateTime time);
// In the form that std::strftime describes, such as "%F %T".
std::string TimeText(const char* form, const std::tm& parts);

}  // namespace Engine
