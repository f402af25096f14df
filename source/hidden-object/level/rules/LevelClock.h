#pragma once

#include <array>
#include <vector>

#include "hidden-object/core/state/LevelAttempt.h"

namespace HiddenObject {

// The clock of a level. It counts the elapsed seconds up to the time limit, and adds penalty seconds for
// wrong taps.
class LevelClock {
 public:
  static constexpr std::array penalties{5, 10, 15, 20};
  // The seconds of a penalty are added gradually. This begins kPenaltyDelay seconds after the wrong tap and
  // takes kPenaltyDuration seconds.
  static constexpr double kPenaltyDelay = 0.4, kPenaltyDuration = 0.4;

  // The clock stores the elapsed seconds in this object, where other code can read and change them.
  explicit LevelClock(LevelAttempt& attempt) : attempt_(attempt) {}

  int maxTime = 900;
  bool timerIsDisabled = false;  // true if the clock never runs
  bool unlimited = false;        // true if the clock runs, but without a time limit and penalties

  // Does nothing if the clock is already running or the time has run out.
  void Start();
  // Stops the clock. If a penalty is still being added, its remaining seconds are dropped.
  void Pause();
  // Starts again from 0, even if the time had run out.
  void Restart();
  // Advances the clock by the time of one frame. While the level is paused (`isPaused`), no seconds are
  // counted. Returns true if the time has just run out.
  bool AdvanceAndCheckTimeout(double elapsedSeconds, bool isPaused);

  bool HasTimeLimit() const { return !timerIsDisabled && !unlimited; }
  int SecondsAddedByNextPenalty() const { return penalty_; }
  // Begins to add the seconds of the next penalty to the elapsed time. Penalties that overlap can add less
  // than the sum of their seconds.
  void StartAddingPenaltySeconds();
  // Resets the growing penalties to the smallest one. The next penalty has already been chosen and stays the
  // same, so the reset affects only the penalties after it.
  void ResetGrowingPenalty() { penaltyIDX_ = 0; }
  bool IsAddingPenalty() const {
    return !activePenalties_.empty() && activePenalties_.front().secondsSinceTap > kPenaltyDelay;
  }

  // Subtracts seconds from the elapsed time, which doesn't fall below 0.
  void SubtractFromElapsedTime(int seconds);
  bool HasTimedOut() const { return hasTimedOut_; }

 private:
  struct ActivePenalty;

  bool CountSecondAndCheckTimeout();
  static int SecondsAddedSoFar(const ActivePenalty& penalty);
  bool AddDuePenaltiesAndCheckTimeout(double secondsSinceLastFrame);
  void AddPenaltySecondsGradually(double secondsSinceLastFrame);
  bool RemoveFinishedPenalties();
  void StopBecauseTimeIsUp();

  struct ActivePenalty {
    int clockAtStart, seconds;
    double secondsSinceTap = 0;
  };

  LevelAttempt& attempt_;
  bool isRunning_ = false, hasTimedOut_ = false;
  double secondsSinceTick_ = 0;
  int penalty_ = penalties.front();
  size_t penaltyIDX_ = 0;
  // Penalties whose seconds are still being added to the elapsed time, oldest first.
  std::vector<ActivePenalty> activePenalties_;
};

}  // namespace HiddenObject
