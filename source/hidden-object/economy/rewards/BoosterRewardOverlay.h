#pragma once

#include "hidden-object/economy/rewards/RewardPoolItem.h"
#include "hidden-object/economy/rewards/TimedOverlay.h"

namespace HiddenObject {

// Shows the boosters that the player has just received in the booster store. The template of this overlay is
// "hidden-object/rewards/booster".
class BoosterRewardOverlay : public TimedOverlay {
 public:
  BoosterRewardOverlay() : TimedOverlay(Sound::WATCH_AD_ON, 2) {}

  Engine::Ref<RewardPoolItem> item;
  Engine::Ref<Engine::Text> label;
  FIELDS(item, label)

  PowerUpType type = PowerUpType::HINT;
  int amount = 1;
  // Called when the overlay is destroyed. If this happens because the scene changes, the caller may have been
  // destroyed, too. So wrap the callback in Guarded(), which skips it in this case.
  Action onComplete;

 private:
  void PrepareContents() override;
  void OnDestroy() override { CallIfSet(onComplete); }
};

}  // namespace HiddenObject
