#pragma once

#include "engine/scene/Template.h"
#include "museum/interface/side/UiDailyRewardBase.h"

namespace Vantorel::Museum {

// The card for one day of the daily rewards. It can show and give rewards of any kind.
class UiDailyReward : public UiDailyRewardBase {
 public:
  std::shared_ptr<const Engine::Template> prefab;  // contains a UiImageTextPair
  Engine::Ref<Engine::RectNode> content;           // its layout gives each reward a column of the same width
  FIELDS_OF(UiDailyRewardBase, prefab, content)

  WhetherClaimable Init(const std::vector<RewardDefinition>& rewards, int day, bool isLastDay) override;
  std::vector<RewardDefinition> GetRewards() const override { return rewards_; }

 private:
  std::vector<RewardDefinition> rewards_;
};

}  // namespace Vantorel::Museum
