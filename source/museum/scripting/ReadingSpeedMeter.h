#pragma once

#include <string_view>
#include <vector>

#include "game-bridge/Ids.h"

namespace Vantorel::Museum {

// Measures how fast the player reads the spoken lines of a script, in real time.
class ReadingSpeedMeter {
 public:
  static double RealSecondsNow();

  void AddLineReadByPlayer(std::string_view text, double readingSeconds);
  // Reports the reading speed to analytics, unless there were fewer than two lines.
  void ReportToAnalytics(SequenceId sequenceId) const;

 private:
  double start_ = RealSecondsNow();
  int slides_ = 0, characters_ = 0;
  std::vector<double> secondsPerCharacter_;
};

}  // namespace Vantorel::Museum
