#include "museum/interface/side/UiDailyReward.h"

#include "museum/interface/dialogs/UiRewards.h"

namespace Vantorel::Museum {

bool UiDailyReward::Init(const std::vector<RewardDefinition>& rewards, int day, bool isMax) {
  const bool toClaim = UiDailyRewardBase::Init(rewards, day, isMax);
  if (toClaim) rewards_ = rewards;
  for (const RewardDefinition& reward : rewards) prefab->Copy<UiImageTextPair>(*content).Show(reward);
  return toClaim;
}

}  // namespace Vantorel::Museum
