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
struct LevelOutcome;

// Opens the panels of a level, as children of its own node. This node fills the canvas and is above the other
// parts of the level. A panel reports its result after it has closed.
class UIManager : public Engine::Widget, protected LevelPart {
 public:
  Engine::Ref<TimeDisplay> clock;
  Engine::Ref<BonusBar> bonusBar;
  Engine::Ref<Boosters> boosters;
  FIELDS(clock, bonusBar, boosters)

  // Raised when the player has watched an advertisement on the time-out panel or on the panel of a lost
  // level.
  Engine::Event<> onAdWatched;

  void ShowStartPanel(StartPanelCallbacks callbacks);
  void ShowPlayModeIntro(PlayMode mode, std::function<void()> onContinue);
  // Opens the time-out panel and stops the running booster.
  void ShowTimeOutGameOver(std::function<void(TimeOutAction)> onTimeOutAction);
  void ShowLevelFailed(std::function<void()> onGoHome, std::function<void()> onRestart);
  // Stops the clock, the bonus bar and the booster. Then computes the rewards, credits them and writes the
  // save. Only after that does the result panel open. `usedFractionOfExpectedTime` is the elapsed time as a
  // fraction of the expected time.
  void showLevelCompletePanel(int wrongClicks, float usedFractionOfExpectedTime,
                              std::function<void(LevelCompleteAction)> afterLevelIsComplete);

 private:
  LevelOutcome StopLevelAndCreditRewards(int wrongClicks, float usedFractionOfExpectedTime);
};

}  // namespace HiddenObject
