/*
 * Provides the steps that give a new player a starting state. The functions don't call each other,
 * so the caller decides on their order: the device flag is kept in the preferences, the record is
 * returned as a value, and the balances and shared level state are changed in place.
 */
#include "hidden-object/core/player/FirstRun.h"

#include "engine/files/Preferences.h"
#include "hidden-object/core/player/Boosters.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/core/state/TutorialSO.h"

namespace HiddenObject::FirstRun {

using namespace Engine;
using metagame::Api;

bool IsFirstRunOnDevice() {
  constexpr char kKey[] = "firstRun";
  // The presence of the key decides, not its value. The key is set at once, so a second call in
  // the same session already returns false.
  if (Preferences::Has(kKey)) return false;
  Preferences::SetInt(kKey, 1);
  return true;
}

UserDataVO CreateNewPlayerRecord(const ConfApi& configuration) {
  UserDataVO record;
  for (const Booster& booster : kBoosters) record.*booster.count = configuration.Get(booster.countAtStart);
  record.ch_NumScenes = 3;
  return record;
}

void GiveInitialCoinsAndEnergy(const ConfApi& configuration) {
  Api::SetEnergy(std::max(Api::GetEnergy(), configuration.Get(Conf::energyAtStart)));
  Api::SetCoins(std::max(Api::GetCoins(), configuration.Get(Conf::coinBalanceAtStart)));
}

void ResetLevelAndTutorialState() {
  auto& game = Shared<GameSO>();
  // Resets just the LevelAttempt part of GameSO. The remaining members keep their values, which is
  // why some of them are reset separately below.
  static_cast<LevelAttempt&>(game) = {};
  game.energyStoreUsed = game.quickSolveOn = false;
  game.powerupActive.ClearForAllOwners();
  auto& lesson = Shared<TutorialSO>();
  lesson.tutLevel = TutLevel::BASE_GAME_MECHANICS;
  lesson.zoomState = ZoomState::ENABLED;
  Shared<TotalAndFoundSO>() = {};
}

}  // namespace HiddenObject::FirstRun
