#pragma once

#include "engine/base/Fields.h"
#include "engine/scene/Shared.h"

namespace HiddenObject {

// The tutorials that can appear in a level.
enum class TutLevel {
  BASE_GAME_MECHANICS,
  HINT,
  KEYS,
  FLASHLIGHT,
  SCANNER,
  BONUS_BAR,
  MAX_BONUS,
  WATCH_AD,
  TIME_DISPLAY,
  ENERGY_STORE,
  NONE,
};
ENUM_NAMES(TutLevel, BASE_GAME_MECHANICS, HINT, KEYS, FLASHLIGHT, SCANNER, BONUS_BAR, MAX_BONUS, WATCH_AD,
           TIME_DISPLAY, ENERGY_STORE, NONE)

// The player's current options for zooming and moving the picture of the level.
enum class ZoomState { ENABLED, DISABLED, ZOOM_IN_ONLY, ZOOM_OUT_ONLY, PAN_ONLY, PAN_DISABLED };

// The state that a level shares with its tutorial. Get it with Shared<TutorialSO>().
struct TutorialSO {
  TutLevel tutLevel = TutLevel::NONE;
  bool tutorialOn = false;
  float bottomPanelHei = 0;  // height of the bottom panel, on which the tutorial's character can stand
  ZoomState zoomState = ZoomState::ENABLED;
};

}  // namespace HiddenObject
