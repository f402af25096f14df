#pragma once

#include <functional>

#include "hidden-object/core/state/PlayMode.h"

// The values and callbacks with which the panels of a level report what the player has chosen.
namespace HiddenObject {

enum class StartAction { HOME, PLAY };

struct StartPanelCallbacks {
  std::function<void(StartAction)> onClose;
  std::function<void()> onIntroAnimFinished;     // the panel is open, and the loading curtain can open
  std::function<void()> onOutAnimStart;          // the player has chosen to return to the museum
  std::function<void(PlayMode)> onModeSelected;  // only set in hard levels
};

enum class TimeOutAction { RESUME, LEAVE };

enum class LevelCompleteAction { HOME_IN_PROGRESS, HOME_COMPLETE, PLAY_COMPLETE, PLAY_IN_PROGRESS };

inline bool IsGoingHome(LevelCompleteAction chosenByPlayer) {
  return chosenByPlayer == LevelCompleteAction::HOME_COMPLETE ||
         chosenByPlayer == LevelCompleteAction::HOME_IN_PROGRESS;
}

}  // namespace HiddenObject
