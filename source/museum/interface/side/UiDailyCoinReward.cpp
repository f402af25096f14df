/*
 * Adds up a day's coins for a card and ignores its other rewards.
 */
#include "museum/interface/side/UiDailyCoinReward.h"

#include "museum/data/balances/BalanceManager.h"

namespace Vantorel::Museum {

bool UiDailyCoinReward::Init(const std::vector<RewardDefinition>& rewards, int day, bool isLastDay) {
  const bool canBeClaimed = UiDailyRewardBase::Init(rewards, day, isLastDay);
  int coins = 0;
  for (const RewardDefinition& reward : rewards) {
    if (reward.RewardId == BalanceManager::kCoins) coins += reward.Quantity;
  }
  coinAmountText->SetText(std::to_string(coins));
  // The text shows the coins of every day, but a day that can't be claimed now gives 0.
  reward_ = {BalanceManager::kCoins, canBeClaimed ? coins : 0};
  return canBeClaimed;
}

}  // namespace Vantorel::Museum
