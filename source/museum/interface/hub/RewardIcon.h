#pragma once

#include "game-bridge/RewardView.h"

namespace Vantorel::Museum {

// Shows one reward of a quest or a challenge. Its template is "museum/hub/reward".
class RewardIcon : public RenovationGame::RewardView {
 public:
  void init(const RenovationGame::UI_TimeChallengeReward& reward);
};

// Shows the first reward in the first icon, and so on. There must be at least as many rewards as icons.
void ShowRewards(const std::vector<Engine::Ref<RewardIcon>>& icons,
                 const std::vector<RenovationGame::UI_TimeChallengeReward>& rewards);

}  // namespace Vantorel::Museum
