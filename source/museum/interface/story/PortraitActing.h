#pragma once

#include "museum/interface/story/PortraitPicture.h"

namespace Vantorel::Museum {

// Computes how the portrait of a character moves during a dialogue: it begins each line with a movement that
// fits the mood, nods while it speaks, and makes small movements in between.
class PortraitActing {
 public:
  // Begins the movement for a new line. `isSpeaker` is true if the character speaks the line, and false if it
  // listens.
  void BeginGestureForSpokenLine(std::string_view mood, bool isSpeaker);
  // Advances the movement by one frame and returns the new posture.
  Posture AdvancePosture(double now, float secondsSinceLastFrame, bool isSpeaking);

 private:
  Posture TargetPosture(double now);
  void ChooseSmallMove(double now);
  void Nod(double now);
  void MovePostureTowards(const Posture& target, float secondsSinceLastFrame);

  const PortraitMove* gesture_ = nullptr;
  float strength_ = 1;
  double beginTime_ = 0, nextSmallMoveTime_ = 0, nextNodTime_ = 0;
  size_t smallMove_ = 0;
  Posture posture_, velocity_;
};

}  // namespace Vantorel::Museum
