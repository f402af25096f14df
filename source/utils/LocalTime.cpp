/*
 * Keeps local times as a count of seconds in which the local clock reading is treated as if it
 * were UTC. Conversions therefore go through UTC functions, which add no offset.
 */
#include "utils/LocalTime.h"

#include "engine/scene/Calendar.h"

namespace Zelbrook::Utils {

using namespace std::chrono;

namespace {

LocalTime TimeOf(std::tm parts) {
  // mktime would apply the device's time zone a second time here.
  return LocalTime(seconds(timegm(&parts)));
}

}  // namespace

LocalTime LocalNow() {
  return TimeOf(Engine::ToLocalDateAndTime(Engine::UtcNow()));
}

int DayOfMonth(LocalDay day) {
  return static_cast<int>(static_cast<unsigned>(year_month_day(day).day()));
}

std::string LocalTimeText(LocalTime time) {
  return Engine::FormatTime("%Y-%m-%dT%H:%M:%S",
                            Engine::ToUtcDateAndTime(Engine::DateTime(time.time_since_epoch())));
}

std::optional<LocalTime> ParseLocalTime(const std::string& text) {
  std::tm parts{};
  // Only a null result is rejected, so text left over after the seconds is accepted.
  if (!strptime(text.c_str(), "%Y-%m-%dT%H:%M:%S", &parts)) return std::nullopt;
  return TimeOf(parts);
}

}  // namespace Zelbrook::Utils
