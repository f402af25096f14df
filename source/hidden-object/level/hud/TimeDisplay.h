#pragma once

#include "engine/canvas/Text.h"
#include "engine/motion/Motion.h"
#include "hidden-object/level/LevelPart.h"
#include "hidden-object/level/rules/LevelClock.h"

namespace HiddenObject {

// Displays the clock of a level. The elapsed seconds are stored in GameSO. TimeOutEvent is raised when the
// time has run out.
class TimeDisplay : public Engine::Widget, public Engine::Single<TimeDisplay>, protected LevelPart {
 public:
  int normalTimeMinutes = 15, raceModeMinutes = 2;
  Engine::Ref<Engine::Text> time_txt, levelTxt;
  Engine::Ref<Engine::RectNode> clockIcon, hand, infinityGFX, levelCounter;
  Engine::Ref<Engine::RectNode> crossIcon, zenModeIcon;  // visible while a reward removes the time limit
  FIELDS(normalTimeMinutes, raceModeMinutes, time_txt, clockIcon, hand, infinityGFX, levelTxt, levelCounter,
         crossIcon, zenModeIcon)

  Engine::Event<> TimeOutEvent;
  Engine::Ref<Engine::RectNode> TimePowerUpButton;

  // Both functions set the time limit, and reset the elapsed seconds to 0.
  void InitNormalMode() { SetTimeLimit(normalTimeMinutes); }
  void InitRaceMode() { SetTimeLimit(raceModeMinutes); }

  void StartTimer() { clock_.Start(); }
  void resume() { StartTimer(); }
  void pause() { clock_.Pause(); }
  // Starts again from 0. Used when the player has got more time on the time-out panel.
  void restartTimer() { clock_.Restart(); }

  // Returns whether the level has a time limit. The first level has none, and a reward can remove it from
  // others. Without a limit there are no time penalties.
  bool HasTimeLimit() const { return clock_.HasTimeLimit(); }
  void showTimePenalty();
  void resetPenalty() { clock_.ResetGrowingPenalty(); }
  int getTimePenalty() const { return clock_.SecondsAddedByNextPenalty(); }

  // Subtracts seconds from the elapsed time, which doesn't fall below 0.
  void SubtractFromElapsedTime(int seconds);
  using UsedFractionOfExpectedTime = float;
  UsedFractionOfExpectedTime geTimeCompletionRatio() const;

 private:
  void OnCreate() override;
  void OnStart() override;
  void OnFrame() override;

  void SetTimeLimit(int minutes);
  void UpdateTimeLimitAndIcons();
  void ShowSeconds();
  void FlashTime(const Engine::Color& color, double delay);

  LevelClock clock_{gameState};
  int level_ = 0;
  int shownSeconds_ = -1;
  int coinSoundCounter_ = 0;
  Engine::Color textColor_;
  Engine::Motion flash_;
};

}  // namespace HiddenObject
