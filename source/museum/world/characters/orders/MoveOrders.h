#pragma once

#include "engine/routines/Routine.h"
#include "engine/space/SpaceNode.h"

namespace Vantorel::Museum {

class CharacterInstance;

// A pointer to a character for the duration of one movement, such as a walk. It becomes null when the
// character is halted, gets another order to move or is destroyed. A routine that has waited must check this
// before it moves the character again.
class CharacterPtrUntilNextOrder {
 public:
  explicit CharacterPtrUntilNextOrder(CharacterInstance& character);

  explicit operator bool() const;  // false if the pointer is null
  CharacterInstance& operator*() const;
  CharacterInstance* operator->() const { return &**this; }

 private:
  Engine::Ref<CharacterInstance> character_;
  int orderNumber_;
};

// The current movement of a character. An order to walk, slide or leap ends the previous movement and clears
// `returnPosition` and `lookTarget`. Placing the character somewhere with PlaceAt does the same. Halt ends
// the movement, but keeps both values. A character who steps aside to let another one pass keeps its order.
class MoveOrders {
 public:
  explicit MoveOrders(CharacterInstance& owner) : owner_(owner) {}

  // Ends the previous movement. The caller moves the character with the returned pointer.
  CharacterPtrUntilNextOrder StartNewOrder();
  // Marks the current movement as a walk, which includes the time before the character starts.
  void BeginWalk() { walkNumber_ = currentNumber_; }
  void EndWalk() { walkNumber_ = -1; }
  bool IsWalkOrder() const { return walkNumber_ == currentNumber_; }
  void Halt();
  void ClearReturnPositionAndLookTarget();
  // Prepares a character for a walk: it gets up from its seat to the floor at the height `floorHeight`, ends
  // its animation, and finishes taking out or putting away a prop. While it handles the prop, the character
  // turns partly to the camera, so that the player sees what it does.
  static Engine::Routine PrepareForWalk(CharacterPtrUntilNextOrder character, float floorHeight);

  // Position to which the character returns after a scene of the story for which it had to go away.
  std::optional<Engine::Vec3> returnPosition;
  std::optional<Engine::Vec3> lookTarget;  // point to look at, to which the character also turns after a walk

 private:
  friend class CharacterPtrUntilNextOrder;

  CharacterInstance& owner_;
  int currentNumber_ = 0, walkNumber_ = -1;
};

}  // namespace Vantorel::Museum
