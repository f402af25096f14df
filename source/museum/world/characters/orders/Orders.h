#pragma once

#include "engine/routines/Routine.h"
#include "engine/space/SpaceNode.h"

namespace Vantorel::Museum {

class CharacterInstance;

// Somebody, for the length of one move: it reads as none once she is gone, halted or sent elsewhere. Whoever
// has waited asks it before he goes on, for an errand that has ended moves nobody.
class Errand {
 public:
  explicit Errand(CharacterInstance& character);

  explicit operator bool() const;
  CharacterInstance& operator*() const;
  CharacterInstance* operator->() const { return &**this; }

 private:
  Engine::Ref<CharacterInstance> character_;
  int number_;
};

// What a figure was told last, and what that ends. A walk, a slide or a leap ends the move before it, and
// forgets her home and what she was to look at; so does putting her somewhere. Halting her forgets neither.
// Only a step aside to let somebody past ends nothing.
class Orders {
 public:
  explicit Orders(CharacterInstance& her) : her_(her) {}

  // Begins the next move, which ends the one before.
  Errand Begin();
  // The present move is a walk, also while she waits to set out.
  void BeginWalk() { walk_ = latest_; }
  void EndWalk() { walk_ = -1; }
  bool IsWalk() const { return walk_ == latest_; }
  void Halt();
  void Forget();
  // The one way out of what she is at, before she sets out: she rises from her seat to the floor at that
  // height, ends her act, and has put away or taken out what she reaches for, which we are to see.
  static Engine::Routine GetReady(Errand errand, float floor);

  std::optional<Engine::Vec3> home;   // where she stood before she stepped out of a scene
  std::optional<Engine::Vec3> sight;  // what she was to look at, also once she is there

 private:
  friend class Errand;

  CharacterInstance& her_;
  int latest_ = 0, walk_ = -1;
};

}  // namespace Vantorel::Museum
