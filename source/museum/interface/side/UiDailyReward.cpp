/*
 * Fills a card with one picture and text for each reward of its day.
 */
#include "museum/interface/side/UiDailyReward.h"

#include "museum/interface/dialogs/UiRewards.h"

namespace Vantorel::Museum {

bool UiDailyReward::Init(const std::vector<RewardDefinition>& rewards, int day, bool isLastDay) {
  const bool canBeClaimed = UiDailyRewardBase::Init(rewards, day, isLastDay);
  // Otherwise rewards_ stays empty, so GetRewards gives nothing.
  if (canBeClaimed) rewards_ = rewards;
  for (const RewardDefinition& reward : rewards) prefab->Copy<UiImageTextPair>(*content).Show(reward);
  return canBeClaimed;
}

}  // namespace Vantorel::Museum
