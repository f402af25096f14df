#pragma once

#include "engine/routines/Routine.h"
#include "engine/space/SpaceNode.h"

namespace Vantorel::Museum {

class CharacterInstance;

// An order to a character to move, for example to walk somewhere. It is cancelled when the character is
// halted, gets another order to move or is destroyed. A routine that has waited must check this before it
// moves the character again.
class MoveOrder {
 public:
  bool IsCancelled() const;
  // Must not be called after the order was cancelled.
  CharacterInstance& Character() const;

 private:
  friend class MoveOrders;
  MoveOrder(CharacterInstance& character, int number);

  Engine::Ref<CharacterInstance> character_;
  int number_;
};

// The current movement of a character. A new order to walk, slide or jump ends the previous movement. It also
// clears `returnPosition`, to which the character would return after a scene of the story, and `lookTarget`,
// the point at which the character should look. Placing the character somewhere with PlaceAt does the same.
// Halt ends the movement, but keeps both values. A character who steps aside to let another one pass keeps
// its order.
class MoveOrders {
 public:
  explicit MoveOrders(CharacterInstance& owner) : owner_(owner) {}

  // Cancels the previous order. The caller moves the character as long as the returned order isn't cancelled.
  MoveOrder StartNewOrder();
  MoveOrder CurrentOrder() const { return {owner_, currentNumber_}; }
  // Marks the current movement as a walk. Call this before the character prepares for the walk, for example
  // by getting up from a seat.
  void MarkCurrentOrderAsWalk() { walkNumber_ = currentNumber_; }
  void MarkWalkAsEnded() { walkNumber_ = -1; }
  bool IsWalkOrder() const { return walkNumber_ == currentNumber_; }
  void Halt();
  void ClearReturnPositionAndLookTarget();
  // Prepares a character for a walk: it gets up from its seat to the floor at the height `floorHeight`, ends
  // its animation, and finishes taking out or putting away a prop. While it handles the prop, the character
  // turns partly to the camera, so that the player sees what it does.
  static Engine::Routine PrepareForWalk(MoveOrder order, float floorHeight);

  // Position to which the character returns after a scene of the story for which it had to go away.
  std::optional<Engine::Vec3> returnPosition;
  // The point at which the character should look. If it is set during a walk, the character's body turns to
  // this point after the walk.
  std::optional<Engine::Vec3> lookTarget;

 private:
  friend class MoveOrder;

  CharacterInstance& owner_;
  int currentNumber_ = 0, walkNumber_ = -1;
};

}  // namespace Vantorel::Museum
