#include "hidden-object/level/rules/LevelClock.h"

#include <algorithm>
#include <cmath>

#include "engine/motion/Curve.h"

namespace HiddenObject {
namespace {

constexpr double kTolerance = 1e-6;  // frame times add up with tiny errors

}  // namespace

void LevelClock::Start() {
  if (running_ || timedOut_) return;
  running_ = true;
  sinceTick_ = 0;
}

void LevelClock::Pause() {
  running_ = false;
  count_.reset();
}

void LevelClock::Restart() {
  Pause();
  timedOut_ = false;
  seconds_ = 0;
  Start();
}

bool LevelClock::Advance(double elapsed, bool heldStill) {
  if (count_) return CountPenalty(elapsed);
  if (!running_ || timerIsDisabled) return false;
  for (sinceTick_ += elapsed; sinceTick_ >= 1 - kTolerance; --sinceTick_) {
    if (heldStill) continue;
    if (seconds_ >= maxTime && !unlimited) return TimeOut();
    ++seconds_;
  }
  return false;
}

void LevelClock::ApplyPenalty() {
  if (!TakesPenalties() || timedOut_) return;
  count_ = PenaltyCount{penalty_};
  penalty_ = penalties[penaltyIDX_];
  penaltyIDX_ = (penaltyIDX_ + 1) % penalties.size();
}

void LevelClock::GiveBack(int seconds) {
  seconds_ = std::max(seconds_ - seconds, 0);
}

bool LevelClock::CountPenalty(double elapsed) {
  count_->time += elapsed;
  const double progress = std::clamp((count_->time - kPenaltyDelay) / kPenaltyDuration, 0., 1.);
  const float eased = Engine::Evaluate(Engine::Ease::QuadEaseOut, static_cast<float>(progress));
  const int due = static_cast<int>(std::ceil(eased * static_cast<float>(count_->seconds)));
  seconds_ += due - std::exchange(count_->counted, due);
  if (progress < 1 - kTolerance) return false;
  count_.reset();
  sinceTick_ = 0;
  return seconds_ > maxTime && TimeOut();
}

bool LevelClock::TimeOut() {
  Pause();
  return timedOut_ = true;
}

}  // namespace HiddenObject
