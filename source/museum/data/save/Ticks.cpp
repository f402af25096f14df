#include "museum/data/save/Ticks.h"

namespace Vantorel::Museum::Ticks {

using namespace Engine;

constexpr int64_t kMillisecondsUntil1970 = 62'135'596'800'000;

int64_t FromTime(DateTime time) {
  return (time.time_since_epoch().count() + kMillisecondsUntil1970) * kPerMillisecond;
}

DateTime ToTime(int64_t ticks) {
  return DateTime(std::chrono::milliseconds(ticks / kPerMillisecond - kMillisecondsUntil1970));
}

int64_t LocalNow() {
  const DateTime now = UtcNow();
  return FromTime(now) + LocalParts(now).tm_gmtoff * kPerSecond;
}

}  // namespace Vantorel::Museum::Ticks
