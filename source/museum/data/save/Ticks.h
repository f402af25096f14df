#pragma once

#include "engine/scene/Calendar.h"

namespace Vantorel::Museum {

// The unit of time in saves: one tick is 100 ns, counted from the beginning of the year 1.
namespace Ticks {

inline constexpr int64_t kPerMillisecond = 10'000, kPerSecond = 1000 * kPerMillisecond,
                         kPerDay = 86'400 * kPerSecond;

}  // namespace Ticks

int64_t TicksFromTime(Engine::DateTime time);
Engine::DateTime TimeFromTicks(int64_t ticks);

// Returns the present time in the device's time zone.
int64_t LocalNowInTicks();

}  // namespace Vantorel::Museum
