#include "hidden-object/level/LevelPreparation.h"

#include "hidden-object/core/levels/AssetsManager.h"
#include "hidden-object/core/state/GameSO.h"

namespace HiddenObject::LevelPreparation {

using namespace Engine;
using metagame::Api;

namespace {

constexpr int kDeskEnergy = 85, kDeskBoosters = 5;

bool IsDevelopersDesk() {
  return AssetsManager::Instance().onPC && Shared<GameSO>().standaloneMode;
}

// The flags of pop-ups, panels and boosters have gone with those who held them.
void resetGameSO() {
  GameSO& state = Shared<GameSO>();
  state.gameScore = 0;
  state.maxBonusActive = state.doubleRewardsActive = state.HUDVisible = false;
}

void RepairUserData() {
  ReportInformation("Something went wrong we need to read back the user data");
  const int energy = Api::GetEnergy(), coins = Api::GetCoins(), stars = Api::GetStars();
  AssetsManager::Instance().initialise(false);
  AssetsManager::Instance().UserData.LevelCompleteTutorialSeen = true;
  Api::SetEnergy(energy);
  Api::SetCoins(coins);
  Api::SetStars(stars);
  Api::Commit();
}

}  // namespace

void BeginTry() {
  resetGameSO();
  AssetsManager& assets = AssetsManager::Instance();
  assets.timeExtensionNum = 0;
  if (!assets.userDataLoaded && Api::GetLevel() > 0) RepairUserData();
  if (IsDevelopersDesk()) Api::SetEnergy(kDeskEnergy);
}

void RefillOnDevelopersDesk() {
  if (!IsDevelopersDesk()) return;
  using enum PowerUpType;
  for (const auto type : {HINT, SCANNER, TIME, XRAY, FLASHLIGHT, KEYS, MAXBONUS}) {
    Api::SaveBoosterCount(type, kDeskBoosters);
  }
  Api::SetEnergy(kDeskEnergy);
}

}  // namespace HiddenObject::LevelPreparation
