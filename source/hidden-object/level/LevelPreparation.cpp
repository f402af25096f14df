/*
 * Brings the shared game state and the player's record into order before an attempt at a level. If
 * the record isn't loaded although the player is past level 0, it is initialised again around the
 * current balances. On a developer's PC in standalone mode, energy and boosters are also set to
 * fixed amounts.
 */
#include "hidden-object/level/LevelPreparation.h"

#include "hidden-object/core/levels/AssetsManager.h"
#include "hidden-object/core/state/GameSO.h"

namespace HiddenObject::LevelPreparation {

using namespace Engine;
using metagame::Api;

namespace {

constexpr int kDeveloperEnergy = 85, kDeveloperBoosters = 5;

bool IsDeveloperPC() {
  return AssetsManager::Instance().onPC && Shared<GameSO>().standaloneMode;
}

// Flags such as GameSO::showingPopUp need no reset: they were cleared when the objects that had set them were
// destroyed.
void resetGameSO() {
  GameSO& gameState = Shared<GameSO>();
  gameState.BeginAttempt();
  gameState.HUDVisible = false;
}

void RepairUserData() {
  ReportInformation("Something went wrong we need to read back the user data");
  // These three values are read before initialise() and written back after it, so they survive
  // whatever it loads. The save comes last in order to include them.
  const int energy = Api::GetEnergy(), coins = Api::GetCoins(), stars = Api::GetStars();
  AssetsManager::Instance().initialise(false);
  PlayerRecord::Instance().Change([](UserDataVO& record) { record.LevelCompleteTutorialSeen = true; });
  Api::SetEnergy(energy);
  Api::SetCoins(coins);
  Api::SetStars(stars);
  Api::CommitSave();
}

}  // namespace

void PrepareNewLevelAttempt() {
  resetGameSO();
  if (!PlayerRecord::Instance().IsLoaded() && Api::GetLevel() > 0) RepairUserData();
  if (IsDeveloperPC()) Api::SetEnergy(kDeveloperEnergy);
}

void RefillBoostersAndEnergyOnDeveloperPC() {
  if (!IsDeveloperPC()) return;
  using enum PowerUpType;
  for (const auto type : {HINT, SCANNER, TIME, XRAY, FLASHLIGHT, KEYS, MAXBONUS}) {
    Api::SaveBoosterCount(type, kDeveloperBoosters);
  }
  Api::SetEnergy(kDeveloperEnergy);
}

}  // namespace HiddenObject::LevelPreparation
