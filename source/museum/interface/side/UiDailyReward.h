#pragma once

#include "engine/scene/Template.h"
#include "museum/interface/side/UiDailyRewardBase.h"

namespace Vantorel::Museum {

// A day's card that shows, and hands out, rewards of any kind.
class UiDailyReward : public UiDailyRewardBase {
 public:
  std::shared_ptr<const Engine::Template> prefab;  // of a UiImageTextPair
  Engine::Ref<Engine::RectNode> content;           // its layout gives each an equal column
  FIELDS_OF(UiDailyRewardBase, prefab, content)

  bool Init(const std::vector<RewardDefinition>& rewards, int day, bool isMax) override;
  std::vector<RewardDefinition> GetRewards() const override { return rewards_; }

 private:
  std::vector<RewardDefinition> rewards_;
};

}  // namespace Vantorel::Museum
