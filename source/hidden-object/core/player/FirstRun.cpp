#include "hidden-object/core/player/FirstRun.h"

#include "engine/files/Preferences.h"
#include "hidden-object/core/config/ConfApi.h"
#include "hidden-object/core/player/Boosters.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/core/state/TutorialSO.h"

namespace HiddenObject::FirstRun {

using namespace Engine;
using metagame::Api;

bool IsFirstOnThisDevice() {
  constexpr char kKey[] = "firstRun";
  if (Preferences::Has(kKey)) return false;
  Preferences::SetInt(kKey, 1);
  return true;
}

UserDataVO NewRecord() {
  UserDataVO record;
  for (const Booster& booster : kBoosters)
    record.*booster.count = ConfApi::Instance().Get(booster.countAtStart);
  record.ch_NumScenes = 3;
  return record;
}

void GiveStartBalances() {
  const ConfApi& conf = ConfApi::Instance();
  Api::SetEnergy(std::max(Api::GetEnergy(), conf.Get(Conf::energyAtStart)));
  Api::SetCoins(std::max(Api::GetCoins(), conf.Get(Conf::coinBalanceAtStart)));
}

void ResetSharedState() {
  auto& game = Shared<GameSO>();
  static_cast<LevelTry&>(game) = {};
  game.energyStoreUsed = game.quickSolveOn = false;
  game.powerupActive.ReleaseAll();
  Shared<TutorialSO>().tutLevel = TutLevel::BASE_GAME_MECHANICS;
  Shared<TutorialSO>().zoomState = ZoomState::ENABLED;
  Shared<TotalAndFoundSO>().found = 0;
  Shared<TotalAndFoundSO>().total = 6;
}

}  // namespace HiddenObject::FirstRun
