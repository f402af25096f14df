/*
 * Converts between times in milliseconds since 1970 and the ticks used in saves.
 */
#include "museum/data/save/Ticks.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace Ticks;

constexpr int64_t kMillisecondsUntil1970 = 62'135'596'800'000;

int64_t TicksFromTime(DateTime time) {
  return (time.time_since_epoch().count() + kMillisecondsUntil1970) * kPerMillisecond;
}

DateTime TimeFromTicks(int64_t ticks) {
  return DateTime(std::chrono::milliseconds(ticks / kPerMillisecond - kMillisecondsUntil1970));
}

int64_t LocalNowInTicks() {
  const DateTime now = UtcNow();
  // tm_gmtoff is in seconds east of UTC, so UTC+1 adds 3600 * 10,000,000 ticks.
  return TicksFromTime(now) + ToLocalDateAndTime(now).tm_gmtoff * kPerSecond;
}

}  // namespace Vantorel::Museum
