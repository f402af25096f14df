#pragma once

#include <chrono>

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

}  // namespace Engine
