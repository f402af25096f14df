#pragma once

#include <array>
#include <vector>

#include "hidden-object/core/state/LevelTry.h"

namespace HiddenObject {

// Counts the seconds of a level upwards to its limit, and adds the penalties for wrong taps.
class LevelClock {
 public:
  static constexpr std::array penalties{5, 10, 15, 20};
  // A penalty is counted up over the second of these, after the first.
  static constexpr double kPenaltyDelay = 0.4, kPenaltyDuration = 0.4;

  // The count is kept where others read it, and may set it.
  explicit LevelClock(LevelTry& counted) : try_(counted) {}

  int maxTime = 900;
  bool timerIsDisabled = false;  // nothing counts
  bool unlimited = false;        // it counts, but without penalties and without an end

  // Starting a clock that runs, or that has timed out, does nothing.
  void Start();
  // A penalty under way ends where it is.
  void Pause();
  // From 0, also after a time-out.
  void Restart();
  // Lets time go by; a second that ends while the level is held still is not counted. True when the time has
  // run out just now.
  bool Advance(double elapsed, bool heldStill);

  bool HasLimit() const { return !timerIsDisabled && !unlimited; }
  // The one in force, which is applied next.
  int Penalty() const { return penalty_; }
  // Counts up from the seconds as they stand; one that is under way goes on beside it.
  void ApplyPenalty();
  void ResetPenalty() { penaltyIDX_ = 0; }
  bool IsCountingPenalty() const { return !counts_.empty() && counts_.front().time > kPenaltyDelay; }

  // Takes seconds off the count, as far as there are any.
  void GiveBack(int seconds);
  bool TimedOut() const { return timedOut_; }

 private:
  struct PenaltyCount {
    int from, seconds;
    double time = 0;
  };

  bool CountPenalties(double elapsed);
  bool TimeOut();

  LevelTry& try_;
  bool running_ = false, timedOut_ = false;
  double sinceTick_ = 0;
  int penalty_ = penalties.front();
  size_t penaltyIDX_ = 0;
  std::vector<PenaltyCount> counts_;  // the oldest first
};

}  // namespace HiddenObject
