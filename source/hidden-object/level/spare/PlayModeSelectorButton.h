#pragma once

#include "engine/canvas/Text.h"
#include "engine/canvas/effects/HueSaturationBrightness.h"
#include "hidden-object/core/state/PlayMode.h"
#include "hidden-object/level/LevelPart.h"
#include "hidden-object/presentation/kit/Action.h"

namespace HiddenObject {

// One choice among play modes, beside a Button: says what its finds are worth, and is pale unless it is
// chosen.
class PlayModeSelectorButton : public Engine::Widget, protected LevelPart {
 public:
  PlayMode playMode = PlayMode::NORMAL;
  Engine::Ref<Engine::Text> modeTxt, pointsTxt;
  Engine::Ref<Engine::HueSaturationBrightness> bgFill, iconIMG;
  FIELDS(playMode, modeTxt, pointsTxt, bgFill, iconIMG)

  void SetPlayMode();
  void UpdateBackground();

  // The moment to update the backgrounds of all choices.
  Action onPlayModeChange;

 private:
  void OnStart() override;
  void ShowWorth(const char* factor, Engine::Widget& needless);
};

}  // namespace HiddenObject
