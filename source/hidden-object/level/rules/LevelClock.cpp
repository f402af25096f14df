/*
 * Counts whole seconds in the LevelAttempt from the frame times it is given. While penalties are
 * active, they alone move the clock, and normal counting resumes when the last one is finished. A
 * timeout is reported once, by the call that detects it, and the clock then stays stopped until
 * Restart().
 */
#include "hidden-object/level/rules/LevelClock.h"

#include <algorithm>
#include <cmath>

#include "engine/motion/Curve.h"

namespace HiddenObject {
namespace {

constexpr double kTolerance = 1e-6;  // in seconds; sums of frame times have small rounding errors

}  // namespace

void LevelClock::Start() {
  if (isRunning_ || hasTimedOut_) return;
  isRunning_ = true;
  secondsSinceTick_ = 0;
}

void LevelClock::Pause() {
  isRunning_ = false;
  activePenalties_.clear();
}

void LevelClock::Restart() {
  // Start() does nothing while the clock runs or has timed out, so both flags must be cleared
  // first.
  Pause();
  hasTimedOut_ = false;
  attempt_.SetElapsedSeconds(0);
  Start();
}

bool LevelClock::AdvanceAndCheckTimeout(double elapsedSeconds, bool isPaused) {
  const bool isAddingPenaltySeconds = !activePenalties_.empty();
  if (isAddingPenaltySeconds) return !isPaused && AddDuePenaltiesAndCheckTimeout(elapsedSeconds);
  if (!isRunning_ || timerIsDisabled) return false;
  secondsSinceTick_ += elapsedSeconds;
  // A long frame can contain several seconds, which are counted one by one so that the limit is
  // checked at each. During a pause they are used up without being counted.
  while (secondsSinceTick_ >= 1 - kTolerance) {
    --secondsSinceTick_;
    if (!isPaused && CountSecondAndCheckTimeout()) return true;
  }
  return false;
}

bool LevelClock::CountSecondAndCheckTimeout() {
  // The limit is tested before counting, so the clock shows maxTime for a full second before the
  // time is up.
  const bool isTimeUp = !unlimited && attempt_.seconds() >= maxTime;
  if (isTimeUp) {
    StopBecauseTimeIsUp();
  } else {
    attempt_.SetElapsedSeconds(attempt_.seconds() + 1);
  }
  return isTimeUp;
}

void LevelClock::StartAddingPenaltySeconds() {
  if (!HasTimeLimit() || hasTimedOut_) return;
  activePenalties_.push_back({attempt_.seconds(), penalty_});
  // Wrong taps cost 5, 5, 10, 15, 20, 5, 10 and so on, because penalty_ already starts with the
  // first value while the index is still 0.
  penalty_ = penalties[penaltyIDX_];
  penaltyIDX_ = (penaltyIDX_ + 1) % penalties.size();
}

void LevelClock::SubtractFromElapsedTime(int seconds) {
  const int subtracted = std::min(seconds, attempt_.seconds());
  attempt_.SetElapsedSeconds(attempt_.seconds() - subtracted);
  // Without this shift, the next frame would compute the clock from the old start and undo the
  // subtraction.
  for (ActivePenalty& penalty : activePenalties_) penalty.clockAtStart -= subtracted;
}

int LevelClock::SecondsAddedSoFar(const ActivePenalty& penalty) {
  const double progress = std::clamp((penalty.secondsSinceTap - kPenaltyDelay) / kPenaltyDuration, 0., 1.);
  const float easedProgress = Engine::Evaluate(Engine::Ease::QuadEaseOut, static_cast<float>(progress));
  return static_cast<int>(std::ceil(easedProgress * static_cast<float>(penalty.seconds)));
}

// Penalties that run at the same time are not simply added up. For each penalty, the loop adds its seconds to
// the time that the clock showed when this penalty began. The clock then shows the highest result.
void LevelClock::AddPenaltySecondsGradually(double secondsSinceLastFrame) {
  for (ActivePenalty& penalty : activePenalties_) {
    penalty.secondsSinceTap += secondsSinceLastFrame;
    const int clockWithOnlyThisPenalty = penalty.clockAtStart + SecondsAddedSoFar(penalty);
    // Two penalties of 5 seconds that both begin at 100 end at 105, not 110. The maximum also
    // keeps the clock from running backwards.
    attempt_.SetElapsedSeconds(std::max(attempt_.seconds(), clockWithOnlyThisPenalty));
  }
}

bool LevelClock::RemoveFinishedPenalties() {
  return std::erase_if(activePenalties_, [](const ActivePenalty& penalty) {
           return penalty.secondsSinceTap >= kPenaltyDelay + kPenaltyDuration - kTolerance;
         }) > 0;
}

bool LevelClock::AddDuePenaltiesAndCheckTimeout(double secondsSinceLastFrame) {
  AddPenaltySecondsGradually(secondsSinceLastFrame);
  secondsSinceTick_ = 0;
  const bool hasPlayerSeenWholePenalty = RemoveFinishedPenalties();
  // A penalty that ends exactly at maxTime doesn't end the level yet; the next counted second
  // does.
  const bool isTimeUp = hasPlayerSeenWholePenalty && attempt_.seconds() > maxTime;
  if (isTimeUp) StopBecauseTimeIsUp();
  return isTimeUp;
}

void LevelClock::StopBecauseTimeIsUp() {
  Pause();
  hasTimedOut_ = true;
}

}  // namespace HiddenObject
