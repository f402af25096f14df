#pragma once

#include "museum/interface/side/UiDailyRewardBase.h"

namespace Vantorel::Museum {

// The card for one day of the daily rewards. It shows and gives only the day's coins.
class UiDailyCoinReward : public UiDailyRewardBase {
 public:
  Engine::Ref<Engine::Text> coinAmountText;
  FIELDS_OF(UiDailyRewardBase, coinAmountText)

  WhetherClaimable Init(const std::vector<RewardDefinition>& rewards, int day, bool isLastDay) override;
  std::vector<RewardDefinition> GetRewards() const override { return {reward_}; }

 private:
  RewardDefinition reward_;
};

}  // namespace Vantorel::Museum
