/*
 * Shows a reward's name and amount, and can count the amount up after init() has set the starting
 * values.
 */
#include "hidden-object/economy/rewards/RewardPoolItem.h"

#include "hidden-object/core/text/Localisation.h"

namespace HiddenObject {

void RewardPoolItem::init(const Reward& newReward) {
  // A count that is still running would overwrite the new text.
  counting_.Destroy();
  reward = newReward;
  name = Localisation::translate(GetRewardKind(reward.type).name);
  units = Localisation::translate(GetRewardKind(reward.type).unit);
  Show(reward, reward.type == RewardType::kFurniture ? Localisation::translate("Custom")
                                                     : std::to_string(reward.quantity) + units);
}

// The stored quantity jumps to the sum at once, and only the text counts: 100 plus 50 is 150
// immediately, so another call during the animation starts from 150.
void RewardPoolItem::increaseAmount(const Reward& addedReward, Action onCounted, bool withSound) {
  const int oldQuantity = reward.quantity;
  reward.quantity += addedReward.quantity;
  counting_.Destroy();
  counting_ = TxtNumAnimator(*amount, oldQuantity, reward.quantity, 0, std::move(onCounted), units,
                             &icon->Self(), withSound);
}

void ShowRewards(const std::vector<Engine::Ref<RewardPoolItem>>& rewardWidgets,
                 const std::vector<Reward>& rewards) {
  // Spare widgets are hidden, and rewards beyond the last widget are ignored.
  for (size_t i = 0; i < rewardWidgets.size(); ++i) {
    rewardWidgets[i]->Self().SetActive(i < rewards.size());
    if (i < rewards.size()) rewardWidgets[i]->init(rewards[i]);
  }
}

}  // namespace HiddenObject
