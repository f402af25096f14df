#pragma once

#include <chrono>
#include "services/Uuid.h"

namespace Vantorel::Museum {

// Reports to the analytics which checkpoints the launch has reached, and how long that took.
class LaunchReports {
 public:
  void LogLoadingEvent(int checkpoint);

  bool loadedFromSavedGame = false;

 private:
  double MillisecondsSinceStart() const;
  void RecordTimings(int checkpoint, double now);
  void LogTimings(double now) const;

  const std::string randomId_ = Services::NewUuid();
  const std::chrono::steady_clock::time_point start_ = std::chrono::steady_clock::now();
  double initialCheckpoint_ = 0, atMainMenu_ = 0;  // milliseconds since the start of the launch
};

}  // namespace Vantorel::Museum
