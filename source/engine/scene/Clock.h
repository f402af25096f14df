#pragma once

namespace Engine {

// The two times of a frame, constant while it lasts. Game time runs at `scale` and stands still at scale 0.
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

  // Whether that game time is still to come. Frame times add up with tiny errors, which don't count.
  bool IsBefore(double time) const { return now < time - 1e-6; }
};

}  // namespace Engine
