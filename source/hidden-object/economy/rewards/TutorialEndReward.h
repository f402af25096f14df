#pragma once

#include "hidden-object/economy/rewards/RewardPoolItem.h"
#include "hidden-object/economy/rewards/TimedOverlay.h"

namespace HiddenObject {

// Gives the player an hour of unlimited energy as a reward for the completed tutorials. JSON template:
// "hidden-object/rewards/tutorial-end".
class TutorialEndReward : public TimedOverlay {
 public:
  TutorialEndReward() : TimedOverlay(Sound::TUTORIAL_END, 4) {}

  Engine::Ref<RewardPoolItem> item;
  FIELDS(item)

 private:
  void PrepareContents() override;
};

}  // namespace HiddenObject
