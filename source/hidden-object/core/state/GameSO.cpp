#include "hidden-object/core/state/GameSO.h"

namespace HiddenObject {

void GameSO::resetAll() {
  ResetAllAttempts();
  HUDVisible = quickSolveOn = false;
  for (Hold* hold : {&powerupActive, &showingPopUp, &showingPanel}) hold->ReleaseAll();
}

}  // namespace HiddenObject
