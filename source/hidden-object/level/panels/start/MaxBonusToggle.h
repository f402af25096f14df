#pragma once

#include "engine/canvas/Text.h"
#include "engine/canvas/effects/Dissolve.h"
#include "hidden-object/level/LevelPart.h"
#include "hidden-object/level/hud/BoosterTooltip.h"
#include "hidden-object/level/panels/widgets/LevelLock.h"

namespace HiddenObject {

// The switch for the booster Max Bonus on the start panel. The booster is only used up when play begins, so
// the player doesn't lose it by leaving the panel.
class MaxBonusToggle : public Engine::Widget, protected LevelPart {
 public:
  Engine::Ref<Engine::Text> countTxt;
  Engine::Ref<Engine::RectNode> freeTxt, maxBonusPSHighlight, tick;
  Engine::Ref<Engine::Dissolve> glow;
  Engine::Ref<LevelLock> lock;
  FIELDS(countTxt, freeTxt, maxBonusPSHighlight, tick, glow, lock)

  void activateMaxBonus();
  METHODS(activateMaxBonus)

  // Uses up one booster if the player has switched it on. The caller must call Api::CommitSave() afterwards.
  void UseUpMaxBonusBooster();

 private:
  void OnStart() override;
  void OnFrame() override { updateMaxBonusCount(); }
  void SwitchOnBoosterInTutorial();
  void SwitchMaxBonusBooster(bool on);
  void PlaySwitchSound(bool on);
  void updateMaxBonusCount();
  Engine::Routine AnimateGlow();

  bool isLocked_ = false, mustUseUpBooster_ = false;
  Engine::Ref<BoosterTooltip> tooltip_;
};

}  // namespace HiddenObject
