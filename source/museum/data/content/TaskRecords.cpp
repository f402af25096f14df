#include "museum/data/content/TaskRecords.h"

#include "game-bridge/RenovationGameApi.h"
#include "museum/data/balances/BalanceManager.h"

namespace Vantorel::Museum {

using RenovationGame::Currency;
using RenovationGame::RenovationGameApi;

Engine::SpriteRef RewardDefinition::GetSprite(bool* fromCoregame) const {
  const Currency* currency = BalanceManager::TryGetCurrency(RewardId);
  if (fromCoregame) *fromCoregame = !currency;
  if (!currency) return RenovationGameApi::Gameplay().RequestRewardIcon(RewardId);
  return currency->UiSpriteRewardOverride ? currency->UiSpriteRewardOverride : currency->UiSpriteLarge;
}

void RewardDefinition::Claim() const {
  if (Currency* currency = BalanceManager::TryGetCurrency(RewardId)) {
    currency->SetCurrentBalance(currency->CurrentBalance() + Quantity);
  } else {
    RenovationGameApi::Gameplay().RequestAddReward(RewardId, Quantity);
  }
}

}  // namespace Vantorel::Museum
