#pragma once

#include "engine/canvas/Button.h"
#include "hidden-object/level/LevelPart.h"

namespace HiddenObject {

// Opens the settings during a level, as does the back key, except while a booster works.
class SettingsButton : public Engine::Widget, protected LevelPart {
 public:
  Engine::Ref<Engine::Button> button;
  FIELDS(button)
  METHODS(ShowSettingsPanel)

  void ShowSettingsPanel();

 private:
  void OnFrame() override;
};

}  // namespace HiddenObject
