#pragma once

#include "hidden-object/level/LevelPart.h"
#include "hidden-object/level/hud/BoosterTooltip.h"
#include "hidden-object/level/panels/widgets/LevelLock.h"

namespace HiddenObject {

// The start panel's offer to double a level's rewards for an advertisement. A full bowl is saved at once and
// stays full until a level is played with it.
class DoubleRewardsBowl : public Engine::Widget, protected LevelPart {
 public:
  Engine::Ref<Engine::RectNode> watchBtn, freeTxt, bowlEmptyStatus, bowlFullStatus;
  Engine::Ref<LevelLock> lock;
  FIELDS(watchBtn, freeTxt, bowlEmptyStatus, bowlFullStatus, lock)

  void watchAd();
  METHODS(watchAd)

  // Play begins. What was earned on this panel is good for this try; the caller commits.
  void Spend();

  // What the lesson points at beside this.
  Engine::Ref<Engine::RectNode> maxBonusButton;

 private:
  void OnStart() override;
  void OnRewardGranted();
  void Fill();

  bool earnedHere_ = false;
  Engine::Ref<BoosterTooltip> tooltip_;
};

}  // namespace HiddenObject
