#pragma once

#include "engine/canvas/Text.h"
#include "engine/canvas/effects/HueSaturationBrightness.h"
#include "engine/motion/Motion.h"
#include "game-bridge/Currency.h"
#include "hidden-object/core/player/PlayerRecord.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/presentation/kit/CountingEffects.h"

namespace HiddenObject {

// Displays the player's energy on the HUD, and the time until the next energy point arrives or until
// unlimited energy ends.
class HUDEnergyBar : public Engine::Widget {
 public:
  enum class BAR_COLOR { GREEN, YELLOW, RED };
  // Hue rotations that turn the green bar yellow or red; 1 is a full turn of the colour wheel.
  static constexpr float YELLOW = 0.83f, RED = 0.75f;

  static BAR_COLOR BarColorFor(int energy);
  // Returns the remaining time as hours, minutes and seconds, such as "02:03:04". If it is a day or longer,
  // the days are added in front: "01:02:03:04".
  static std::string UnlimitedEnergyCountdownText(std::chrono::milliseconds remainingTime);

  Engine::Ref<Engine::RectNode> bigBolt, normalCountdown, unlimitedCountdown, counterBG, newProBarMask;
  Engine::Ref<Engine::Text> percTxt, timerTxt, unlimitedTimerTxt;
  Engine::Ref<Engine::Graphic> unlimitedIcon;
  Engine::Ref<Engine::HueSaturationBrightness> progressBar;
  float widthBesideClock = 0, widthAlone = 0;
  FIELDS(bigBolt, normalCountdown, unlimitedCountdown, counterBG, newProBarMask, percTxt, timerTxt,
         unlimitedTimerTxt, unlimitedIcon, progressBar, widthBesideClock, widthAlone)

  // In zen mode, the energy is unlimited forever, so there is no countdown.
  void SwitchToZenMode();
  void resetToNormalMode();

  BAR_COLOR barColor = BAR_COLOR::GREEN;

 private:
  void OnStart() override { StartRoutine(StartWhenPlayerIsLoaded()); }
  Engine::Routine StartWhenPlayerIsLoaded();
  void ReadWhetherEnergyIsUnlimitedForever();
  void SubscribeToEnergyChanges();
  void StartCheckingForUnlimitedEnergy();
  void onUpdate();
  void OnBalancesChanged();

  void updateEnergyBar(bool animateTransition);
  void ReserveSpaceForCountdown(bool isCountdownShown);
  void AnimateEnergyTo(int energy, float filledFraction);
  void StopEnergyAnimation();
  void ShowEnergyText(int energy);
  void FillBar(float filledFraction);
  void SetBarColor(BAR_COLOR color);
  void switchToUnlimitedMode();
  // Shows limited energy again.
  void switchToUNormalMode();
  void ShowWhetherEnergyIsUnlimited(bool unlimited);

  const PlayerRecord& player_ = PlayerRecord::Instance();
  const GameSO& game_ = Engine::Shared<GameSO>();
  int maxEnergy_ = 100, oldEnergy_ = 0;
  float fraction_ = 1;
  bool isUnlimitedMode_ = false, isEnergyUnlimitedForever_ = false;
  Engine::Motion polling_, filling_, counting_;
  Engine::Ref<SoundOfCountingNumber> sound_;
};

}  // namespace HiddenObject
