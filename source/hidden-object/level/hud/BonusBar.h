#pragma once

#include "engine/canvas/Particles.h"
#include "engine/canvas/ProgressBar.h"
#include "engine/canvas/Text.h"
#include "engine/motion/Motion.h"
#include "hidden-object/level/LevelPart.h"
#include "hidden-object/level/hud/BoosterTooltip.h"
#include "hidden-object/level/rules/BonusMultiplier.h"

namespace HiddenObject {

// Shows the score multiplier of a level and the bar that drains it.
class BonusBar : public Engine::Widget, protected LevelPart {
 public:
  Engine::Ref<Engine::ProgressBar> barFill;
  Engine::Ref<Engine::Text> multiplier_txt, bonus_txt, maxBonusTxt;
  Engine::Ref<Engine::RectNode> txtBG, lock;
  Engine::Ref<Engine::Particles> TrailsFX;
  FIELDS(barFill, multiplier_txt, bonus_txt, maxBonusTxt, txtBG, lock, TrailsFX)
  METHODS(ToggleTooltip)

  // When play begins.
  void initialise();
  void onSceneItemFound();
  void ResetMultiplier();
  void ResetAudioCues();

  int multiplier() const { return bonus_.multiplier(); }
  int scoreMultiplier() const { return bonus_.scoreMultiplier(); }
  int multiplierBonus() const { return bonus_.multiplierBonus(); }

  // Says when the bar will begin to work, on the levels before that.
  void ToggleTooltip();

  // Spare: nothing calls these at present.
  int getMultiplierBonus() const { return multiplierBonus(); }

 private:
  void OnStart() override;
  void OnFrame() override;

  void ShowBoost(const std::string& label);
  void ShowMultiplier(int shown);
  void ShowBar();

  BonusMultiplier bonus_;
  bool tutorialLevels_ = false;
  int shown_ = 1;
  Engine::Motion punch_;
  Engine::Ref<BoosterTooltip> tooltip_;
};

}  // namespace HiddenObject
