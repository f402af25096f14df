#pragma once

#include "engine/canvas/RectNode.h"
#include "engine/routines/Routine.h"

namespace Vantorel::Museum {

// The museum from outside: the view draws back for the main menu, and goes in through the doors for the game.
class IntroAnimationController : public Engine::Widget {
 public:
  Engine::Ref<Engine::RectNode> Building, LeftDoor, RightDoor, Title;
  FIELDS(Building, LeftDoor, RightDoor, Title)

  Engine::Routine TransitionToMainMenu();
  Engine::Routine TransitionToGame();

 private:
  void OpenDoors();
};

}  // namespace Vantorel::Museum
