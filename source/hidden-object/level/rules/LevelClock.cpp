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
  Pause();
  hasTimedOut_ = false;
  attempt_.SetSeconds(0);
  Start();
}

bool LevelClock::Advance(double elapsed, bool isPaused) {
  if (!activePenalties_.empty()) return !isPaused && AddPenaltySeconds(elapsed);
  if (!isRunning_ || timerIsDisabled) return false;
  secondsSinceTick_ += elapsed;
  while (secondsSinceTick_ >= 1 - kTolerance) {
    --secondsSinceTick_;
    if (isPaused) continue;
    const bool isTimeUp = !unlimited && attempt_.seconds() >= maxTime;
    if (isTimeUp) return TimeOut();
    attempt_.SetSeconds(attempt_.seconds() + 1);
  }
  return false;
}

void LevelClock::StartNextPenalty() {
  if (!HasTimeLimit() || hasTimedOut_) return;
  activePenalties_.push_back({attempt_.seconds(), penalty_});
  penalty_ = penalties[penaltyIDX_];
  penaltyIDX_ = (penaltyIDX_ + 1) % penalties.size();
}

void LevelClock::SubtractElapsedSeconds(int seconds) {
  const int subtracted = std::min(seconds, attempt_.seconds());
  attempt_.SetSeconds(attempt_.seconds() - subtracted);
  for (ActivePenalty& penalty : activePenalties_) penalty.from -= subtracted;
}

bool LevelClock::AddPenaltySeconds(double elapsed) {
  for (ActivePenalty& penalty : activePenalties_) {
    penalty.time += elapsed;
    const double progress = std::clamp((penalty.time - kPenaltyDelay) / kPenaltyDuration, 0., 1.);
    const float eased = Engine::Evaluate(Engine::Ease::QuadEaseOut, static_cast<float>(progress));
    const int secondsToAdd = static_cast<int>(std::ceil(eased * static_cast<float>(penalty.seconds)));
    attempt_.SetSeconds(std::max(attempt_.seconds(), penalty.from + secondsToAdd));
  }
  secondsSinceTick_ = 0;
  const auto hasEnded = [](const ActivePenalty& penalty) {
    return penalty.time >= kPenaltyDelay + kPenaltyDuration - kTolerance;
  };
  const bool hasAnyEnded = std::erase_if(activePenalties_, hasEnded) > 0;
  const bool isTimeUp = attempt_.seconds() > maxTime;
  return hasAnyEnded && isTimeUp ? TimeOut() : false;
}

bool LevelClock::TimeOut() {
  Pause();
  return hasTimedOut_ = true;
}

}  // namespace HiddenObject
