#pragma once

#include "hidden-object/economy/rewards/RewardPoolItem.h"
#include "hidden-object/economy/rewards/TimedOverlay.h"

namespace HiddenObject {

// Shows the boosters that were just bought: "hidden-object/rewards/booster".
class BoosterRewardOverlay : public TimedOverlay {
 public:
  BoosterRewardOverlay() : TimedOverlay(Sound::WATCH_AD_ON, 2) {}

  Engine::Ref<RewardPoolItem> item;
  Engine::Ref<Engine::Text> label;
  FIELDS(item, label)

  PowerUpType type = PowerUpType::HINT;
  int amount = 1;
  // However it comes to be destroyed, so make it a Guarded one.
  Action onComplete;

 private:
  void Prepare() override;
  void OnDestroy() override { CallIfSet(onComplete); }
};

}  // namespace HiddenObject
