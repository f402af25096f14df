#include "hidden-object/economy/rewards/RewardPoolItem.h"

#include "hidden-object/core/text/Localisation.h"

namespace HiddenObject {

void RewardPoolItem::init(const Reward& newReward) {
  counting_.Destroy();
  reward = newReward;
  name = Localisation::translate(GetRewardKind(reward.type).name);
  units = Localisation::translate(GetRewardKind(reward.type).unit);
  Show(reward, reward.type == RewardType::kFurniture ? Localisation::translate("Custom")
                                                     : std::to_string(reward.quantity) + units);
}

void RewardPoolItem::increaseAmount(const Reward& newReward, Action action, bool soundOn) {
  const int from = std::exchange(reward.quantity, reward.quantity + newReward.quantity);
  counting_.Destroy();
  counting_ =
      TxtNumAnimator(*amount, from, reward.quantity, 0, std::move(action), units, &icon->Self(), soundOn);
}

void ShowRewards(const std::vector<Engine::Ref<RewardPoolItem>>& items, const std::vector<Reward>& rewards) {
  for (size_t i = 0; i < items.size(); ++i) {
    items[i]->Self().SetActive(i < rewards.size());
    if (i < rewards.size()) items[i]->init(rewards[i]);
  }
}

}  // namespace HiddenObject
