#pragma once

#include "hidden-object/level/LevelPart.h"
#include "hidden-object/level/hud/BoosterTooltip.h"
#include "hidden-object/level/panels/widgets/LevelLock.h"

namespace HiddenObject {

// The cat's bowl on the start panel. The player fills it by watching an advertisement, which doubles the
// rewards of a level. The full bowl is saved, so it is still full if the player returns to the museum without
// playing.
class DoubleRewardsBowl : public Engine::Widget, protected LevelPart {
 public:
  Engine::Ref<Engine::RectNode> watchBtn, freeTxt, bowlEmptyStatus, bowlFullStatus;
  Engine::Ref<LevelLock> lock;
  FIELDS(watchBtn, freeTxt, bowlEmptyStatus, bowlFullStatus, lock)

  void watchAd();
  METHODS(watchAd)

  // Deletes the saved double rewards if the player has earned them on this panel. They then apply only to the
  // attempt that begins now. Double rewards from an earlier panel stay saved until the player has found all
  // items of a level. Call this when play begins, and Api::CommitSave() afterwards.
  void UseUpDoubleRewards();

  // The button of the booster Max Bonus. The tutorial about double rewards highlights this button in its last
  // step.
  Engine::Ref<Engine::RectNode> maxBonusButtonForTutorial;

 private:
  void OnStart() override;
  void OnRewardGranted();
  void ActivateDoubleRewards();

  bool wasEarnedHere_ = false;
  Engine::Ref<BoosterTooltip> tooltip_;
};

}  // namespace HiddenObject
