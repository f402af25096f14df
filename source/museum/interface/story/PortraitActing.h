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
  Posture TargetPosture(double now);
  void ChooseSmallMove(double now);
  void Nod(double now);

  const PortraitMove* move_ = nullptr;
  float strength_ = 1;
  double beginTime_ = 0, nextSmallMoveTime_ = 0, nextNodTime_ = 0;
  size_t smallMove_ = 0;
  Posture posture_, velocity_;
};

}  // namespace Vantorel::Museum
