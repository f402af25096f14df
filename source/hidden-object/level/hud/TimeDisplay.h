#pragma once

#include "engine/canvas/Text.h"
#include "engine/motion/Motion.h"
#include "hidden-object/level/LevelPart.h"
#include "hidden-object/level/rules/LevelClock.h"

namespace HiddenObject {

// The clock of a level: shows the seconds played, which it keeps in GameSO, and says when they have run out.
class TimeDisplay : public Engine::Widget, public Engine::Single<TimeDisplay>, protected LevelPart {
 public:
  int normalTimeMinutes = 15, raceModeMinutes = 2;
  Engine::Ref<Engine::Text> time_txt, levelTxt;
  Engine::Ref<Engine::RectNode> clockIcon, hand, infinityGFX, levelCounter;
  Engine::Ref<Engine::RectNode> crossIcon, zenModeIcon;  // while the no-timer reward lasts
  FIELDS(normalTimeMinutes, raceModeMinutes, time_txt, clockIcon, hand, infinityGFX, levelTxt, levelCounter,
         crossIcon, zenModeIcon)

  Engine::Event<> TimeOutEvent;
  Engine::Ref<Engine::RectNode> TimePowerUpButton;

  // These two set the limit, and the seconds to 0.
  void InitNormalMode() { SetLimit(normalTimeMinutes); }
  void InitRaceMode() { SetLimit(raceModeMinutes); }

  void StartTimer() { clock_.Start(); }
  void resume() { StartTimer(); }
  void pause() { clock_.Pause(); }
  // From 0, after an extension.
  void restartTimer() { clock_.Restart(); }

  // Not on the first level and on those that the no-timer reward covers. Without one there are no penalties.
  bool HasLimit() const { return clock_.HasLimit(); }
  void showTimePenalty();
  void resetPenalty() { clock_.ResetPenalty(); }
  int getTimePenalty() const { return clock_.Penalty(); }

  // Turns the clock back, not below 0.
  void GiveBack(int seconds);
  float geTimeCompletionRatio() const;

 private:
  void OnCreate() override;
  void OnStart() override;
  void OnFrame() override;

  void SetLimit(int minutes);
  void ReadReward();
  void ShowSeconds();
  void Flash(const Engine::Color& color, double delay);

  LevelClock clock_{game};
  int level_ = 0;
  int shown_ = -1;
  int coinSoundCounter_ = 0;
  Engine::Color textColor_;
  Engine::Motion flash_;
};

}  // namespace HiddenObject
