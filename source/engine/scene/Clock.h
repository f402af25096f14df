#pragma once

namespace Engine {

// Game time and real time. They don't change during a frame. Game time runs at the speed `scale`; 0 pauses
// it.
struct Clock {
  double now = 0, delta = 0;          // game time in seconds
  double realNow = 0, realDelta = 0;  // real time in seconds
  double scale = 1;
  long frame = 0;

  void Advance(double seconds) {
    realDelta = seconds;
    realNow += seconds;
    delta = seconds * scale;
    now += delta;
    ++frame;
  }

  // Returns whether a game time is still in the future. Ignores the tiny rounding errors of added frame
  // times.
  bool IsInFuture(double time) const { return now < time - 1e-6; }
};

}  // namespace Engine
