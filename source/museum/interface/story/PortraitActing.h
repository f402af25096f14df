#pragma once

#include "museum/interface/story/PortraitPicture.h"

namespace Vantorel::Museum {

// Computes how the portrait of a character moves during a dialogue: it begins each line with a movement that
// fits the mood, nods while it speaks, and makes small movements in between.
class PortraitActing {
 public:
  // Begins the movement for a new line. `talks` is true if the character speaks the line, and false if it
  // listens.
  void Begin(std::string_view mood, bool talks);
  // Advances the movement by `seconds` and returns the new posture.
  Posture Step(double now, float seconds, bool speaks);

 private:
  Posture Wanted(double now);

  const PortraitMove* move_ = nullptr;
  float size_ = 1;
  double begun_ = 0, nextStir_ = 0, nextBeat_ = 0;
  size_t stir_ = 0;
  Posture held_, speed_;
};

}  // namespace Vantorel::Museum
