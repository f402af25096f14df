#pragma once

#include "game-bridge/RewardView.h"

namespace Vantorel::Museum {

// One reward of a quest or challenge: "museum/hub/reward".
class RewardIcon : public RenovationGame::RewardView {
 public:
  void init(const RenovationGame::UI_TimeChallengeReward& reward);
};

// There must be a reward for each icon.
void ShowRewards(const std::vector<Engine::Ref<RewardIcon>>& icons,
                 const std::vector<RenovationGame::UI_TimeChallengeReward>& rewards);

}  // namespace Vantorel::Museum
