#include "hidden-object/level/rules/LevelClock.h"

#include <algorithm>
#include <cmath>

#include "engine/motion/Curve.h"

namespace HiddenObject {
namespace {

constexpr double kTolerance = 1e-6;  // in seconds, because the sum of frame times has small rounding errors

}  // namespace

void LevelClock::Start() {
  if (running_ || timedOut_) return;
  running_ = true;
  sinceTick_ = 0;
}

void LevelClock::Pause() {
  running_ = false;
  counts_.clear();
}

void LevelClock::Restart() {
  Pause();
  timedOut_ = false;
  try_.SetSeconds(0);
  Start();
}

bool LevelClock::Advance(double elapsed, bool heldStill) {
  if (!counts_.empty()) return !heldStill && CountPenalties(elapsed);
  if (!running_ || timerIsDisabled) return false;
  for (sinceTick_ += elapsed; sinceTick_ >= 1 - kTolerance; --sinceTick_) {
    if (heldStill) continue;
    if (try_.seconds() >= maxTime && !unlimited) return TimeOut();
    try_.SetSeconds(try_.seconds() + 1);
  }
  return false;
}

void LevelClock::ApplyPenalty() {
  if (!HasLimit() || timedOut_) return;
  counts_.push_back({try_.seconds(), penalty_});
  penalty_ = penalties[penaltyIDX_];
  penaltyIDX_ = (penaltyIDX_ + 1) % penalties.size();
}

void LevelClock::GiveBack(int seconds) {
  const int given = std::min(seconds, try_.seconds());
  try_.SetSeconds(try_.seconds() - given);
  for (PenaltyCount& count : counts_) count.from -= given;
}

bool LevelClock::CountPenalties(double elapsed) {
  for (PenaltyCount& count : counts_) {
    count.time += elapsed;
    const double progress = std::clamp((count.time - kPenaltyDelay) / kPenaltyDuration, 0., 1.);
    const float eased = Engine::Evaluate(Engine::Ease::QuadEaseOut, static_cast<float>(progress));
    const int due = static_cast<int>(std::ceil(eased * static_cast<float>(count.seconds)));
    try_.SetSeconds(std::max(try_.seconds(), count.from + due));
  }
  sinceTick_ = 0;
  const auto isOver = [](const PenaltyCount& count) {
    return count.time >= kPenaltyDelay + kPenaltyDuration - kTolerance;
  };
  return std::erase_if(counts_, isOver) > 0 && try_.seconds() > maxTime && TimeOut();
}

bool LevelClock::TimeOut() {
  Pause();
  return timedOut_ = true;
}

}  // namespace HiddenObject
