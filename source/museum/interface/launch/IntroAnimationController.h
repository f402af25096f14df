#pragma once

#include "engine/canvas/RectNode.h"
#include "engine/routines/Routine.h"

namespace Vantorel::Museum {

// The picture of the museum's front at the launch. It zooms out before the main menu appears, and zooms in
// through the opening doors when the player continues a saved game.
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
