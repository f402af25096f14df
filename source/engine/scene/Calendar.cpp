#include "engine/scene/Calendar.h"

namespace Engine {

namespace {

// Doesn't use std::chrono::system_clock, because its nanoseconds can't represent the year 1, which stands for
// times that were never set.
std::time_t SecondsOf(DateTime time) {
  return floor<std::chrono::seconds>(time).time_since_epoch().count();
}

}  // namespace

std::tm ToUtcDateAndTime(DateTime time) {
  const std::time_t seconds = SecondsOf(time);
  std::tm parts{};
  gmtime_r(&seconds, &parts);
  return parts;
}

std::tm ToLocalDateAndTime(DateTime time) {
  const std::time_t seconds = SecondsOf(time);
  std::tm parts{};
  localtime_r(&seconds, &parts);
  return parts;
}

std::string FormatTime(const char* format, const std::tm& parts) {
  std::array<char, 100> text{};
  return {text.data(), std::strftime(text.data(), text.size(), format, &parts)};
}

}  // namespace Engine
