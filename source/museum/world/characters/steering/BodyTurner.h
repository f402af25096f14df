#pragma once

#include "engine/motion/Curve.h"
#include "engine/routines/Routine.h"
#include "engine/space/SpaceNode.h"

namespace Vantorel::Museum {

class CharacterInstance;

// Rotates a character on the spot. A new rotation ends the previous one, and so does the start of a walk.
class BodyTurner {
 public:
  explicit BodyTurner(CharacterInstance& character) : character_(character) {}

  // Does nothing while the character walks, unless `instant` is true.
  void TurnTo(const Engine::Quat& rotation, bool instant = false);
  // Rotates the character before it walks in another direction. This is quicker than TurnTo. The component
  // Footwork animates the steps.
  const Engine::RoutineHandle& TurnBeforeWalk(const Engine::Quat& rotation);
  void Stop() { turn_.Stop(); }
  // The current rotation, for callers that wait for its end.
  const Engine::RoutineHandle& CurrentTurn() const { return turn_; }

 private:
  void StartTurn(const Engine::Quat& rotation, float seconds, bool withSteps);
  void RotateCharacter(const Engine::Quat& rotation, float seconds, Engine::Curve curve,
                       bool playsWalkAnimation);
  void PlayWalkAnimationOnSpot(float fractionOfTurn);

  CharacterInstance& character_;
  Engine::RoutineHandle turn_;
};

}  // namespace Vantorel::Museum
