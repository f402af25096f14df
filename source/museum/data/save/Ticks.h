#pragma once

#include "engine/scene/Calendar.h"

// Saves count time in steps of 100 ns from the beginning of the year 1.
namespace Vantorel::Museum::Ticks {

inline constexpr int64_t kPerMillisecond = 10'000, kPerSecond = 1000 * kPerMillisecond,
                         kPerDay = 86'400 * kPerSecond;

int64_t Of(Engine::DateTime time);
Engine::DateTime ToTime(int64_t ticks);

// What the clock on the player's wall shows.
int64_t LocalNow();

}  // namespace Vantorel::Museum::Ticks
