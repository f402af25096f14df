#include "museum/data/balances/BalanceManager.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/data/save/Progression.h"

// Functions of the content records that only call other classes, because the records themselves are plain
// values. Apart from IsUnlocked and Unlock, they are currently unused.

namespace Vantorel::Museum {

void RewardDefinition::Claim() const {
  BalanceManager::Claim(*this);
}

Engine::SpriteRef RewardDefinition::GetSprite(bool& isRewardOfHiddenObjectGame) const {
  isRewardOfHiddenObjectGame = !BalanceManager::TryGetCurrency(RewardId);
  return BalanceManager::GetSprite(*this);
}

bool ModelGroupDefinition::IsUnlocked() const {
  return Progression::IsPremiumModelGroupUnlocked(GroupId);
}

void ModelGroupDefinition::Unlock() const {
  Progression::SetPremiumModelGroupUnlocked(GroupId);
}

Engine::Vec3 WaypointDefinition::GlobalPosition() const {
  return RenoDatabase::GlobalPosition(*this);
}

void WaypointDefinition::SetGlobalPosition(const Engine::Vec3& position) {
  Position = position - (GlobalPosition() - Position);
}

}  // namespace Vantorel::Museum
