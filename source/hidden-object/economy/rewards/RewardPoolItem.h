#pragma once

#include "game-bridge/RewardView.h"
#include "hidden-object/core/player/Rewards.h"
#include "hidden-object/presentation/kit/TxtNumAnimator.h"

namespace HiddenObject {

// Displays one reward with its picture and quantity, scaled to the size of its node. JSON template:
// "hidden-object/rewards/item".
class RewardPoolItem : public Vantorel::RenovationGame::RewardView {
 public:
  void init(const Reward& newReward);
  // Adds the quantity of `addedReward`, and counts the displayed number up to the sum.
  void increaseAmount(const Reward& addedReward, Action onCounted, bool withSound);
  bool IsAmountCountingUp() const { return counting_.IsCounting(); }
  void hideAmountText() { amount->Self().SetActive(false); }

  Reward reward;
  std::string name, units;  // translated

 private:
  TxtNumAnimator counting_;
};

// Shows one reward on each widget. If there are more widgets than rewards, the remaining widgets are hidden.
void ShowRewards(const std::vector<Engine::Ref<RewardPoolItem>>& rewardWidgets,
                 const std::vector<Reward>& rewards);

}  // namespace HiddenObject
