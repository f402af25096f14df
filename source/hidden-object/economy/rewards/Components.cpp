#include "hidden-object/economy/rewards/Components.h"

#include "engine/scene/Template.h"
#include "hidden-object/economy/rewards/BoosterRewardOverlay.h"
#include "hidden-object/economy/rewards/RewardPoolItem.h"

namespace HiddenObject {

void RegisterRewardComponents() {
  // One a line, so that additions don't meet.
  // clang-format off
  REGISTER_COMPONENTS(
      BoosterRewardOverlay,
      RewardPoolItem)
  // clang-format on
}

}  // namespace HiddenObject
