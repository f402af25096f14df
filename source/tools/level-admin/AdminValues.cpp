/*
 * Connects the rows of the admin panel with the game's state. ListValuesOfAdminPanel() returns a
 * getter and a setter for each row, so the panel can show and change numbers without knowing where
 * they are kept.
 */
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
  // Otherwise the level loaded before would still count as the current one.
  AssetsManager::Instance().currentLevelLoaded = false;
}

int GetPointsOfEarlierAttempts() {
  return Shared<GameSO>().levelPoints();
}
void SetPointsOfEarlierAttempts(int points) {
  Shared<GameSO>().SetPointsOfEarlierAttempts(points);
}

int GetPointsOfThisAttempt() {
  return Shared<GameSO>().gameScore();
}
void SetPointsOfThisAttempt(int points) {
  // AddPoints() only adds, so the old score has to go first: to get from 300 to 500, adding 500
  // alone would give 800.
  Shared<GameSO>().ForfeitPoints();
  Shared<GameSO>().AddPoints(points);
}

int GetElapsedSeconds() {
  return Shared<GameSO>().seconds();
}
void SetElapsedSeconds(int seconds) {
  Shared<GameSO>().SetElapsedSeconds(seconds);
}

// The lambdas keep just the type and create a PowerUpSO for each call. Without a label, the type's
// name is used.
AdminValue BoosterCount(ROWType row, PowerUpType type, std::string label = {}) {
  return {row, label.empty() ? EnumText(type) : std::move(label), [type] { return PowerUpSO{type}.count(); },
          [type](int count) { PowerUpSO{type}.SaveCount(count); }};
}

}  // namespace

// Needs at least three boosters, since at() throws otherwise; further ones are ignored. Each row
// type may occur only once, because the panel finds a value by its type.
std::vector<AdminValue> ListValuesOfAdminPanel(const std::vector<PowerUpType>& boostersInPanel) {
  using enum ROWType;
  return {
      {LEVEL, "Set Level", Api::GetLevel, SetLevel},
      {COINS, "Coins", Api::GetCoins, Api::SetCoins},
      {POINTS, "Points", GetPointsOfEarlierAttempts, SetPointsOfEarlierAttempts},
      {STARS, "Stars", Api::GetStars, Api::SetStars},
      {SCORE, "Score", GetPointsOfThisAttempt, SetPointsOfThisAttempt},
      BoosterCount(HINTS, PowerUpType::HINT, "Hints"),
      BoosterCount(BOOSTER1, boostersInPanel.at(0)),
      BoosterCount(BOOSTER2, boostersInPanel.at(1)),
      BoosterCount(BOOSTER3, boostersInPanel.at(2)),
      BoosterCount(MAXBOOST, PowerUpType::MAXBONUS, "MaxBoosts"),
      {SECONDS, "Seconds", GetElapsedSeconds, SetElapsedSeconds},
      {ENERGY, "Energy", Api::GetEnergy, Api::SetEnergy},
  };
}

}  // namespace Tools::DebugAdmin
