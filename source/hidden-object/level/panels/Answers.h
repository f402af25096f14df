#pragma once

#include <functional>

#include "hidden-object/core/state/PlayMode.h"

// What the panels tell the level.
namespace HiddenObject {

enum class StartAction { HOME, PLAY };

struct StartPanelCalls {
  std::function<void(StartAction)> onClose;
  std::function<void()> onIntroAnimFinished;     // the panel stands: time to open the curtain
  std::function<void()> onOutAnimStart;          // it begins to leave for home
  std::function<void(PlayMode)> onModeSelected;  // set for a hard level only, which then has the reel
};

enum class TimeOutAction { RESUME, LEAVE };

enum class LevelCompleteAction { HOME_IN_PROGRESS, HOME_COMPLETE, PLAY_COMPLETE, PLAY_IN_PROGRESS };

}  // namespace HiddenObject
