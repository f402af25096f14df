/*
 * Turns a list of rewards into changes of balances, boosters, energy, timer levels and furniture.
 * applyRewards compares the type text of each entry with the known kinds and passes its quantity
 * to the game API or a helper. What the quantity means depends on the type: an amount, hours,
 * levels or a furniture model ID.
 */
#include "hidden-object/level/rules/Rewards.h"

#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/later/QuestManager.h"
#include "hidden-object/core/player/Api.h"

namespace HiddenObject {
namespace {

using metagame::Api;
using namespace Vantorel::RenovationGame;

const std::map<std::string, PowerUpType> kBoosterRewards{{"hint", PowerUpType::HINT},
                                                         {"scanner", PowerUpType::SCANNER},
                                                         {"flashlight", PowerUpType::FLASHLIGHT},
                                                         {"keys", PowerUpType::KEYS},
                                                         {"maxbonus", PowerUpType::MAXBONUS}};

// Time that is still left is added to the new hours: 2 hours won with 30 minutes left give 7200 +
// 1800 = 9000 seconds. Without an energy currency, nothing is given.
void ExtendUnlimitedEnergy(int hours) {
  Currency* energy = RenovationGameApi::Metagame().TryGetCurrency(CurrencyType::LivesOrEnergy);
  if (!energy) return;
  std::chrono::seconds time = std::chrono::hours(hours);
  if (energy->IsUnlimited())
    time += std::chrono::floor<std::chrono::seconds>(energy->TimeUntilUnlimitedEnds());
  energy->GiveUnlimitedTime(static_cast<float>(time.count()));
}

void RemoveTimer(int levels) {
  Engine::ReportInformation("currentGameLevel = {}", Api::GetLevel());
  PlayerRecord::Instance().Change([&](UserDataVO& record) {
    // Counts from the later of both levels, so that rewards add up: at level 10 with an end level
    // of 12, 3 more levels give 15.
    record.RemoveTimerEndLevel = levels + std::max(record.RemoveTimerEndLevel, Api::GetLevel());
  });
}

void UnlockFurniture(int modelID) {
  QuestManager::Instance().CurrentFurnitureModelID = modelID;
  RenovationGameApi::Metagame().SetRewardFurnitureUnlocked(modelID);
}

}  // namespace

void applyRewards(const std::vector<TimeChallengeReward>& rewards) {
  for (const auto& [quantity, type] : rewards) {
    if (type == "coins") Api::IncrementCoinsBalance(quantity);
    if (type == "energy") Api::IncrementEnergy(quantity);
    if (type == "unlimitedEnergy") ExtendUnlimitedEnergy(quantity);
    if (type == "time") RemoveTimer(quantity);
    if (type == "customFurniture") UnlockFurniture(quantity);
    // at() throws for an unknown key, so contains() has to come first.
    if (kBoosterRewards.contains(type)) Api::AddBoosterCount(kBoosterRewards.at(type), quantity);
  }
}

}  // namespace HiddenObject
