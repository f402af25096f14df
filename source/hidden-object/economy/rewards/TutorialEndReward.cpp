/*
 * Grants and saves the unlimited energy before the overlay fades in to show it.
 */
#include "hidden-object/economy/rewards/TutorialEndReward.h"

#include "hidden-object/core/player/Api.h"

namespace HiddenObject {

void TutorialEndReward::PrepareContents() {
  const Reward reward{1, RewardType::kUnlimitedEnergy};
  Grant(reward);
  metagame::Api::CommitSave();
  item->init(reward);
}

}  // namespace HiddenObject
