/*
 * Passes a reward on to the BalanceManager, which claims it and supplies its sprite.
 */
#include "museum/data/content/TaskRecords.h"

#include "museum/data/balances/BalanceManager.h"

namespace Vantorel::Museum {

void RewardDefinition::Claim() const {
  BalanceManager::Claim(*this);
}

// The flag becomes true when RewardId isn't a currency known to the BalanceManager.
Engine::SpriteRef RewardDefinition::GetSprite(bool& fromCoreGame) const {
  fromCoreGame = !BalanceManager::TryGetCurrency(RewardId);
  return BalanceManager::GetSprite(*this);
}

}  // namespace Vantorel::Museum
