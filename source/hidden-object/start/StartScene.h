#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"

namespace HiddenObject {

// The first screen of the game without its museum, and its home between levels.
class StartScene : public Engine::Widget {
 public:
  Engine::Ref<Engine::Button> launchBtn;
  Engine::Ref<Engine::Text> levelTxt;
  FIELDS(launchBtn, levelTxt)

  void LoadHOGScene();

 private:
  void OnStart() override;
  Engine::Routine Welcome();
  void ShowLevel();

  Engine::RoutineHandle welcoming_;
};

}  // namespace HiddenObject
