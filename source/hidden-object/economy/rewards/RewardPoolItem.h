#pragma once

#include "game-bridge/RewardView.h"
#include "hidden-object/core/player/Rewards.h"
#include "hidden-object/presentation/kit/TxtNumAnimator.h"

namespace HiddenObject {

// Draws one reward, as large as its rectangle: "hidden-object/rewards/item".
class RewardPoolItem : public Vantorel::RenovationGame::RewardView {
 public:
  void init(const Reward& newReward);
  // Counts on from the quantity that is shown.
  void increaseAmount(const Reward& newReward, Action action, bool soundOn);
  bool IsCounting() const { return counting_.IsCounting(); }
  void hideAmountText() { amount->Self().SetActive(false); }

  Reward reward;
  std::string name, units;  // translated

 private:
  TxtNumAnimator counting_;
};

// Shows the first rewards on the items, and hides the items that are left over.
void ShowRewards(const std::vector<Engine::Ref<RewardPoolItem>>& items, const std::vector<Reward>& rewards);

}  // namespace HiddenObject
