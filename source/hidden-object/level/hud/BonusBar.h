#pragma once

#include "engine/canvas/Particles.h"
#include "engine/canvas/ProgressBar.h"
#include "engine/canvas/Text.h"
#include "engine/motion/Motion.h"
#include "hidden-object/level/LevelPart.h"
#include "hidden-object/level/hud/BoosterTooltip.h"
#include "hidden-object/level/rules/BonusMultiplier.h"

namespace HiddenObject {

// Shows the score multiplier of a level, and a bar that slowly runs empty. Then the multiplier falls.
class BonusBar : public Engine::Widget, protected LevelPart {
 public:
  Engine::Ref<Engine::ProgressBar> barFill;
  Engine::Ref<Engine::Text> multiplier_txt, bonus_txt, maxBonusTxt;
  Engine::Ref<Engine::RectNode> txtBG, lock;
  Engine::Ref<Engine::Particles> TrailsFX;
  FIELDS(barFill, multiplier_txt, bonus_txt, maxBonusTxt, txtBG, lock, TrailsFX)
  METHODS(ToggleTooltip)

  // Call this when play begins.
  void initialise();
  void onSceneItemFound();
  void ResetMultiplier();
  void ResetAudioCues();

  int multiplier() const { return bonus_.multiplier(); }
  int scoreMultiplier() const { return bonus_.scoreMultiplier(); }
  int multiplierBonus() const { return bonus_.multiplierBonus(); }

  // In the levels before the bar is unlocked, shows or hides a tooltip with the number of the level that
  // unlocks it.
  void ToggleTooltip();

  // Spare: not called in this repository, but code outside it may need this function.
  int getMultiplierBonus() const { return multiplierBonus(); }

 private:
  void OnStart() override;
  void OnFrame() override;

  void ShowActiveBoosts();
  void ShowBoostLabel(const std::string& label);
  void ShowMultiplier(int multiplier);
  void UpdateBar();

  BonusMultiplier bonus_;
  bool isLocked_ = false;
  int shownMultiplier_ = 1;
  Engine::Motion punch_;
  Engine::Ref<BoosterTooltip> tooltip_;
};

}  // namespace HiddenObject
