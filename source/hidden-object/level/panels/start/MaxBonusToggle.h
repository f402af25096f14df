#pragma once

#include "engine/canvas/Text.h"
#include "engine/canvas/effects/Dissolve.h"
#include "hidden-object/level/LevelPart.h"
#include "hidden-object/level/hud/BoosterTooltip.h"
#include "hidden-object/level/panels/widgets/LevelLock.h"

namespace HiddenObject {

// The start panel's switch for Max Bonus. Switching it on only sets a booster aside; it is spent when play
// begins, so no way of leaving the panel can lose it.
class MaxBonusToggle : public Engine::Widget, protected LevelPart {
 public:
  Engine::Ref<Engine::Text> countTxt;
  Engine::Ref<Engine::RectNode> freeTxt, maxBonusPSHighlight, tick;
  Engine::Ref<Engine::Dissolve> glow;
  Engine::Ref<LevelLock> lock;
  FIELDS(countTxt, freeTxt, maxBonusPSHighlight, tick, glow, lock)

  void activateMaxBonus();
  METHODS(activateMaxBonus)

  // Takes the booster that was set aside, if any. The caller commits.
  void Spend();

 private:
  void OnStart() override;
  void OnFrame() override { updateMaxBonusCount(); }
  void Switch(bool on);
  void updateMaxBonusCount();
  Engine::Routine Flicker();

  bool locked_ = false, maxBoosterSelected_ = false;
  Engine::Ref<BoosterTooltip> tooltip_;
};

}  // namespace HiddenObject
