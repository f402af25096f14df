#include "tools/level-admin/AdminValues.h"

#include "hidden-object/core/levels/AssetsManager.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/core/state/PowerUpSO.h"

namespace Tools::DebugAdmin {

using namespace Engine;
using namespace HiddenObject;
using metagame::Api;

namespace {

void SetLevel(int level) {
  Api::SetLevel(level);
  AssetsManager::Instance().currentLevelLoaded = false;
}

void SetScore(int score) {
  Shared<GameSO>().ForfeitPoints();
  Shared<GameSO>().AddPoints(score);
}

AdminValue BoosterCount(ROWType row, PowerUpType type, std::string label = {}) {
  return {row, label.empty() ? EnumText(type) : std::move(label), [type] { return PowerUpSO{type}.count(); },
          [type](int count) { PowerUpSO{type}.SetCount(count); }};
}

}  // namespace

std::vector<AdminValue> AdminValues(const std::vector<PowerUpType>& boosters) {
  using enum ROWType;
  GameSO* game = &Shared<GameSO>();
  return {
      {LEVEL, "Set Level", Api::GetLevel, SetLevel},
      {COINS, "Coins", Api::GetCoins, Api::SetCoins},
      {POINTS, "Points", [=] { return game->levelPoints(); },
       [=](int points) { game->SetPointsOfEarlierAttempts(points); }},
      {STARS, "Stars", Api::GetStars, Api::SetStars},
      {SCORE, "Score", [=] { return game->gameScore(); }, SetScore},
      BoosterCount(HINTS, PowerUpType::HINT, "Hints"),
      BoosterCount(PW1, boosters.at(0)),
      BoosterCount(PW2, boosters.at(1)),
      BoosterCount(PW3, boosters.at(2)),
      BoosterCount(MAXBOOST, PowerUpType::MAXBONUS, "MaxBoosts"),
      {SECONDS, "Seconds", [=] { return game->seconds(); },
       [=](int seconds) { game->SetElapsedSeconds(seconds); }},
      {ENERGY, "Energy", Api::GetEnergy, Api::SetEnergy},
  };
}

}  // namespace Tools::DebugAdmin
