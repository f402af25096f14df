#pragma once

#include "engine/canvas/Button.h"
#include "hidden-object/level/LevelPart.h"

namespace HiddenObject {

// The button that opens the settings during a level. The back key does the same. Both have no effect while a
// booster is running.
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
