#pragma once

#include <functional>

#include "hidden-object/core/state/PlayMode.h"

// The values and callbacks with which the panels of a level report what the player has chosen.
namespace HiddenObject {

enum class StartAction { HOME, PLAY };

struct StartPanelCallbacks {
  std::function<void(StartAction)> onClose;
  // Called when the panel's opening animation has ended. The loading screen, which still covers the panel,
  // can now disappear.
  std::function<void()> onIntroAnimFinished;
  // Called when the panel begins to close because the player returns to the museum.
  std::function<void()> onOutAnimStart;
  std::function<void(PlayMode)> onModeSelected;  // only set in hard levels
};

enum class TimeOutAction { RESUME, LEAVE };

enum class LevelCompleteAction { HOME_IN_PROGRESS, HOME_COMPLETE, PLAY_COMPLETE, PLAY_IN_PROGRESS };

inline bool IsGoingHome(LevelCompleteAction chosenByPlayer) {
  return chosenByPlayer == LevelCompleteAction::HOME_COMPLETE ||
         chosenByPlayer == LevelCompleteAction::HOME_IN_PROGRESS;
}

}  // namespace HiddenObject
