#pragma once

#include "engine/routines/Routine.h"
#include "engine/space/SpaceNode.h"

namespace Vantorel::Museum {

class CharacterInstance;

// Turns somebody on the spot. Each turn ends the one before, and so does setting out on a walk.
class Facing {
 public:
  explicit Facing(CharacterInstance& her) : her_(her) {}

  // While she walks she turns only if it is at once.
  void TurnTo(const Engine::Quat& rotation, bool instant);
  // Turns her more quickly, before she walks the other way. She needs Footwork for that.
  const Engine::RoutineHandle& TurnRound(const Engine::Quat& rotation);
  void Stop() { turn_.Stop(); }
  // The present turn, for whoever waits for its end.
  const Engine::RoutineHandle& Turning() const { return turn_; }

 private:
  void Begin(const Engine::Quat& rotation, float seconds, bool steps);

  CharacterInstance& her_;
  Engine::RoutineHandle turn_;
};

}  // namespace Vantorel::Museum
