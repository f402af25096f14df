/*
 * Connects reward types with the balances that they change. Grant and OwnedAmountOf test the
 * special types first and look up the rest as boosters, so a new special type needs a branch in
 * both.
 */
#include "hidden-object/core/player/Rewards.h"

#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/player/Api.h"
#include "hidden-object/core/player/Boosters.h"
#include "hidden-object/core/quests/QuestManager.h"

namespace HiddenObject {
namespace {

using metagame::Api;
using namespace Vantorel::RenovationGame;
using namespace RewardType;
using std::chrono::hours;

// The reward types of all boosters, in the order of kBoosters.
constexpr std::array<std::string_view, kBoosters.size()> kBoosterRewards{
    kHint, kScanner, kExtraTime, kPinball, kXRay, kFlashlight, kKeys, kMaxBonus};

// The position found in kBoosterRewards is used as the index in kBoosters: kScanner is at position
// 1 and gives &kBoosters[1]. Other types give null.
const Booster* FindBooster(const Reward& reward) {
  const auto found = std::ranges::find(kBoosterRewards, reward.type);
  return found != kBoosterRewards.end() ? &kBoosters[found - kBoosterRewards.begin()] : nullptr;
}

void ExtendUnlimitedEnergy(hours extraTime) {
  // Counts from the later of the two times. With 2 hours left, 3 more give 5. If the end has
  // already passed, the 3 hours start now and lose nothing.
  if (Currency* energy = Api::EnergyCurrency())
    energy->GiveUnlimitedTime(std::max(Engine::UtcNow(), energy->UnlimitedUntil()) + extraTime);
}

int HoursOfUnlimitedEnergy() {
  const Currency* energy = Api::EnergyCurrency();
  if (!energy || !energy->IsUnlimited()) return 0;
  // Rounds down before the days are removed: 50.5 hours left become 50, and 50 % 24 gives 2.
  return static_cast<int>(floor<hours>(energy->TimeUntilUnlimitedEnds()).count() % 24);
}

void RemoveTimer(int levels) {
  Engine::ReportInformation("currentGameLevel = {}", Api::GetLevel());
  PlayerRecord::Instance().Change([&](UserDataVO& record) {
    const int before = record.RemoveTimerEndLevel;
    // At level 10, a reward of 5 levels moves an old end level of 12 to 17, but an old end level
    // of 4 to 15.
    record.RemoveTimerEndLevel = levels + std::max(before, Api::GetLevel());
    Engine::ReportInformation("RemoveTimerEndLevel was {}, is now {}", before, record.RemoveTimerEndLevel);
  });
}

void UnlockFurniture(int modelID) {
  QuestManager::Instance().CurrentFurnitureModelID = modelID;
  RenovationGameApi::Metagame().SetRewardFurnitureUnlocked(Vantorel::Museum::ModelId(modelID));
}

}  // namespace

void Grant(const Reward& reward) {
  const auto& [quantity, type] = reward;
  if (type == kCoins) return Api::IncrementCoinsBalance(quantity);
  if (type == kEnergy) return Api::IncrementEnergy(quantity);
  if (type == kUnlimitedEnergy) return ExtendUnlimitedEnergy(hours(quantity));
  if (type == kNoTimer) return RemoveTimer(quantity);
  // For furniture, the quantity is the model ID and not an amount.
  if (type == kFurniture) return UnlockFurniture(quantity);
  if (const Booster* booster = FindBooster(reward)) Api::AddBoosterCount(booster->type, quantity);
}

void applyRewards(const std::vector<Reward>& rewards) {
  // This outer call makes the Change calls inside Grant nested, so the record is saved once after
  // the whole list.
  PlayerRecord::Instance().Change([&](UserDataVO&) {
    for (const Reward& reward : rewards) Grant(reward);
  });
}

Reward BoosterReward(PowerUpType boosterType, int count) {
  // Throws std::out_of_range if the type's value is not an index of the table.
  return {count, std::string(kBoosterRewards.at(static_cast<size_t>(boosterType)))};
}

int OwnedAmountOf(const Reward& reward) {
  if (reward.type == kCoins) return Api::GetCoins();
  if (reward.type == kEnergy) return Api::GetEnergy();
  if (reward.type == kUnlimitedEnergy) return HoursOfUnlimitedEnergy();
  if (reward.type == kNoTimer)
    return std::max(PlayerRecord::Instance().Get().RemoveTimerEndLevel - Api::GetLevel(), 0);
  if (reward.type == kFurniture) return reward.quantity;
  const Booster* booster = FindBooster(reward);
  return booster ? Api::GetBoosterCount(booster->type) : 0;
}

}  // namespace HiddenObject
