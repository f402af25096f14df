#pragma once

#include "engine/base/Fields.h"
#include "engine/scene/Shared.h"

namespace HiddenObject {

// What a level teaches.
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

// What fingers may do to the scene.
enum class ZoomState { ENABLED, DISABLED, ZOOM_IN_ONLY, ZOOM_OUT_ONLY, PAN_ONLY, PAN_DISABLED };

// What the level and its lesson know together: Shared<TutorialSO>().
struct TutorialSO {
  TutLevel tutLevel = TutLevel::NONE;
  bool tutorialOn = false;
  float bottomPanelHei = 0;  // the host stands on it
  ZoomState zoomState = ZoomState::ENABLED;
};

}  // namespace HiddenObject
