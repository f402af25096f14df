#include "hidden-object/core/state/GameSO.h"

namespace HiddenObject {

void GameSO::resetAll() {
  playMode = PlayMode::NORMAL;
  levelPoints = gameScore = 0;
  huntAlpha = kDefaultHuntAlpha;
  HUDVisible = maxBonusActive = doubleRewardsActive = quickSolveOn = false;
  for (Hold* hold : {&powerupActive, &showingPopUp, &showingPanel}) hold->ReleaseAll();
}

}  // namespace HiddenObject
