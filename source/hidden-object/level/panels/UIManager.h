#pragma once

#include <functional>

#include "engine/base/Event.h"
#include "engine/canvas/Widget.h"
#include "hidden-object/core/state/PlayMode.h"
#include "hidden-object/level/LevelPart.h"
#include "hidden-object/level/panels/Answers.h"

namespace HiddenObject {

class BonusBar;
class Boosters;
class TimeDisplay;
struct Settlement;

// Opens the panels of a level, as children of its own node: that fills the level's canvas and lies above the
// rest. Each panel answers once, when it has gone.
class UIManager : public Engine::Widget, protected LevelPart {
 public:
  Engine::Ref<TimeDisplay> clock;
  Engine::Ref<BonusBar> bonusBar;
  Engine::Ref<Boosters> boosters;
  FIELDS(clock, bonusBar, boosters)

  // On the time-out panel or that of a failed level.
  Engine::Event<> onAdWatched;

  void ShowPlayModePanel(StartPanelCalls calls);
  void ShowPlayModeIntro(PlayMode mode, std::function<void()> onContinue);
  // Stops the running booster.
  void ShowTimeOutGameOver(std::function<void(TimeOutAction)> onTimeOutAction);
  void ShowLevelFailed(std::function<void()> onGoHome, std::function<void()> onRestart);
  // Stops clock, bonus bar and booster, works out what the level has earned and credits it before returning.
  void showLevelCompletePanel(int wrongClicks, float timeCompletionRatio,
                              std::function<void(LevelCompleteAction)> afterLevelIsComplete);

 private:
  Settlement StopAndSettle(int wrongClicks, float timeCompletionRatio);
};

}  // namespace HiddenObject
