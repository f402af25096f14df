#pragma once

#include "engine/canvas/Text.h"
#include "engine/canvas/effects/HueSaturationBrightness.h"
#include "hidden-object/core/state/PlayMode.h"
#include "hidden-object/level/LevelPart.h"
#include "hidden-object/presentation/kit/Action.h"

namespace HiddenObject {

// Selects a play mode when the Button on the same node is tapped. It shows how much a found item is worth in
// this mode, for example "2x Points", and is pale unless the mode is selected.
class PlayModeSelectorButton : public Engine::Widget, protected LevelPart {
 public:
  PlayMode playMode = PlayMode::NORMAL;
  Engine::Ref<Engine::Text> modeTxt, pointsTxt;
  Engine::Ref<Engine::HueSaturationBrightness> bgFill, iconIMG;
  FIELDS(playMode, modeTxt, pointsTxt, bgFill, iconIMG)

  void SetPlayMode();
  void UpdateBackground();

  // Called when the mode is selected. The callback should call UpdateBackground() of all these buttons.
  Action onPlayModeChange;

 private:
  void OnStart() override;
  void ShowWorth(const char* factor, Engine::Widget& needless);
};

}  // namespace HiddenObject
