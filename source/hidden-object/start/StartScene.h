#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"

namespace HiddenObject {

// The start screen of the game without the museum (option --standalone). The player returns to it when
// leaving a level.
class StartScene : public Engine::Widget {
 public:
  Engine::Ref<Engine::Button> launchBtn;
  Engine::Ref<Engine::Text> levelTxt;
  FIELDS(launchBtn, levelTxt)

  void LoadHOGScene();

 private:
  void OnStart() override;
  Engine::Routine ShowHudAfterLaunch();
  void ShowLevelNumber();

  Engine::RoutineHandle hudRoutine_;
};

}  // namespace HiddenObject
