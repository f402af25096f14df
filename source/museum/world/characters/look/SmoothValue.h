#pragma once

#include "engine/motion/Curve.h"
#include "engine/scene/World.h"

namespace Vantorel::Museum {

// A value that changes smoothly to a target. Value() computes it from the game clock. So it also changes
// during a level, when the museum is hidden and its components aren't updated.
template <class T>
class SmoothValue {
 public:
  explicit SmoothValue(T value) : from_(value), to_(value) {}

  void ChangeTo(T target, double seconds) {
    from_ = Value();
    to_ = target;
    start_ = Engine::GameClock().now;
    end_ = start_ + seconds;
  }

  T Value() const {
    const Engine::Clock& clock = Engine::GameClock();
    if (!clock.IsInFuture(end_)) return to_;
    const auto share = static_cast<float>((clock.now - start_) / (end_ - start_));
    return Engine::Mix(from_, to_, Engine::Evaluate(Engine::Ease::QuadEaseInOut, share));
  }

 private:
  T from_, to_;
  double start_ = 0, end_ = 0;
};

}  // namespace Vantorel::Museum
