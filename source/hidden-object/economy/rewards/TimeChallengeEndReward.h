#pragma once

#include "hidden-object/economy/rewards/RewardPoolItem.h"
#include "hidden-object/economy/rewards/TimedOverlay.h"

namespace HiddenObject {

// Shows the name and the rewards of today's challenge. JSON template: "hidden-object/rewards/challenge-end".
class TimeChallengeEndReward : public TimedOverlay {
 public:
  TimeChallengeEndReward() : TimedOverlay(Sound::TUTORIAL_END, 4) {}

  Engine::Ref<Engine::Text> title;
  std::vector<Engine::Ref<RewardPoolItem>> items;
  FIELDS(title, items)

 private:
  void PrepareContents() override;
};

}  // namespace HiddenObject
