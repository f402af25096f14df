#pragma once

#include <functional>
#include <string>

#include "engine/canvas/Widget.h"
#include "engine/scene/Shared.h"
#include "hidden-object/core/state/PlayMode.h"
#include "hidden-object/level/panels/Answers.h"

namespace HiddenObject {

// Opens the panels of a level, as children of its own node: that fills the level's canvas and lies above the
// rest. Each panel answers once, when it has gone.
class UIManager : public Engine::Widget, public Engine::Single<UIManager> {
 public:
  using OnAction = std::function<void(const std::string& action)>;

  void ShowPlayModePanel(StartPanelCalls calls);
  void ShowPlayModeIntro(PlayMode mode, std::function<void()> onContinue);
  // Stops the running booster. Answers with one of TimeOutAction.
  void ShowTimeOutGameOver(OnAction onTimeOutAction);
  // Leads to the level's GO_HOME or reloadGameScene.
  void ShowLevelFailed();
  // Stops clock, bonus bar and booster, works out what the level has earned and credits it before returning.
  // Answers with one of LevelCompleteAction.
  void showLevelCompletePanel(OnAction afterLevelIsComplete);
};

}  // namespace HiddenObject
